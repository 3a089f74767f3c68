/*
 * Lets two starts of the game meet in one temporary folder. TryBecome blocks while it waits, so a
 * second start that needs the first to act runs in a task. A start gets null as long as another
 * holds the folder.
 */
using Ostrel.Desktop;

namespace Ostrel.Tests.Desktop;

public sealed class OnlyGameTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("only-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public async Task ASecondStartCallsTheFirst()
    {
        var cancel = TestContext.Current.CancellationToken;
        using var first = OnlyGame.TryBecome(_folder, out _)!;
        bool wasHeard = false;
        var second = Task.Run(() => OnlyGame.TryBecome(_folder, out wasHeard, patience: 60), cancel);
        for (int look = 1; !first.IsCalled(look); look++)
        {
            await Task.Delay(10, cancel);
        }

        first.Answer();
        Assert.Null(await second);
        Assert.True(wasHeard);
    }

    [Fact]
    public void AGameThatHangsKeepsItsData()
    {
        using var hanging = OnlyGame.TryBecome(_folder, out _)!;
        Assert.Null(OnlyGame.TryBecome(_folder, out bool wasHeard, patience: .2));
        Assert.False(wasHeard);
        // The start that gave up must leave no call behind for the first to find later.
        Assert.False(hanging.IsCalled(10));
    }

    [Fact]
    public async Task AGameThatIsJustEndingIsWaitedFor()
    {
        var cancel = TestContext.Current.CancellationToken;
        var first = OnlyGame.TryBecome(_folder, out _)!;
        var second = Task.Run(() => OnlyGame.TryBecome(_folder, out _, patience: 60), cancel);
        // Lets the second start meet the taken folder; without it, Dispose could come first and
        // nothing would be waited for.
        await Task.Delay(100, cancel);
        first.Dispose();
        using var next = await second;
        Assert.NotNull(next);
    }
}
