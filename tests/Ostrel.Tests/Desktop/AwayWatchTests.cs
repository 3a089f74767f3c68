/*
 * Pins down when the player counts as away: when the window is minimised, or when it loses focus
 * after a page was opened.
 */
using Ostrel.Desktop;

namespace Ostrel.Tests.Desktop;

public sealed class AwayWatchTests
{
    private readonly AwayWatch _watch = new();

    [Fact]
    public void ClickingIntoAnotherWindowIsNotLeaving()
    {
        Assert.False(_watch.IsAway(isMinimised: false, hasFocus: false));
        Assert.True(_watch.IsAway(isMinimised: true, hasFocus: false));
        Assert.False(_watch.IsAway(isMinimised: false, hasFocus: false));
    }

    [Fact]
    public void AnOpenedPageCoversTheGameUntilThePlayerComesBack()
    {
        _watch.NoteOpened();
        // The game may keep focus for a moment after opening a page; that mustn't use up the note.
        // Only focus that returns after a loss does, as the last line shows.
        Assert.False(_watch.IsAway(isMinimised: false, hasFocus: true));
        Assert.True(_watch.IsAway(isMinimised: false, hasFocus: false));
        Assert.True(_watch.IsAway(isMinimised: false, hasFocus: false));
        Assert.False(_watch.IsAway(isMinimised: false, hasFocus: true));
        Assert.False(_watch.IsAway(isMinimised: false, hasFocus: false));
    }
}
