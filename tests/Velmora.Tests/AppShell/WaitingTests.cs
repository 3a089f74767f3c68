/*
 * Checks that WaitingManager counts its waits: each OpenWindow needs its CloseWindow before the
 * screen is free again. The sign is looked for apart from that, as it comes later than the wait
 * itself.
 */
using Ostrel.Hosting;
using Ostrel.UI;
using Velmora.AppShell.Waiting;

namespace Velmora.Tests.AppShell;

public sealed class WaitingTests : IDisposable
{
    private readonly WindowGame game = new();

    private static WaitingManager Waiting => WaitingManager.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void TheScreenStaysBusyUntilTheLastOneIsDone()
    {
        Waiting.OpenWindow(1);
        Waiting.OpenWindow(5);
        game.Game.Run(.5);
        Assert.False(IsSignSeen());
        game.Game.Run(.6);
        Assert.True(IsSignSeen());

        Waiting.CloseWindow();
        // With one of two waits still open, the back key must open nothing; after the second
        // closing the same key brings the exit panel.
        game.Press(Key.Escape);
        Assert.True(IsSignSeen());
        Assert.Equal("", WindowGame.Shown);

        Waiting.CloseWindow();
        game.Press(Key.Escape);
        Assert.Equal("GameExitGamePanel", WindowGame.Shown);
        game.Game.Run(.2);
        Assert.False(IsSignSeen());
    }

    [Fact]
    public void AForgottenWaitEndsByItself()
    {
        Waiting.OpenWindow();
        // Still waiting after 179 seconds, ended by 181, without any CloseWindow.
        game.Game.Run(179);
        Assert.True(Waiting.isShowing);
        game.Game.Run(2);
        Assert.False(Waiting.isShowing);
    }

    private static bool IsSignSeen() => Waiting.Node.GetAll<UiGroup>(withInactive: false).Exists(static group => group.Opacity > 0);
}
