using Ostrel.Desktop;

namespace Ostrel.Tests.Desktop;

public sealed class AwayWatchTests
{
    private readonly AwayWatch _watch = new();

    [Fact]
    public void ClickingIntoAnotherWindowIsNotLeaving()
    {
        Assert.False(_watch.IsAway(isMinimised: false, hasFocus: false, 1));
        Assert.True(_watch.IsAway(isMinimised: true, hasFocus: false, 2));
        Assert.False(_watch.IsAway(isMinimised: false, hasFocus: false, 3));
    }

    [Fact]
    public void AnOpenedPageCoversTheGameUntilThePlayerComesBack()
    {
        _watch.NoteOpened(1);
        Assert.False(_watch.IsAway(isMinimised: false, hasFocus: true, 1.5));
        Assert.True(_watch.IsAway(isMinimised: false, hasFocus: false, 2));
        Assert.True(_watch.IsAway(isMinimised: false, hasFocus: false, 500));
        Assert.False(_watch.IsAway(isMinimised: false, hasFocus: true, 501));
        Assert.False(_watch.IsAway(isMinimised: false, hasFocus: false, 502));
    }
}
