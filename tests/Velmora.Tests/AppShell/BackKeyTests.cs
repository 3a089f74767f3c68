/*
 * Checks who gets the back key when several could take it. Each row names those present, the test
 * sets them up, presses Escape once and compares who answered, or which window came up. Waiting
 * and a scene switch swallow the key; after them come the tutorial step, the window, the plain
 * handler and at last the question whether to leave.
 */
using Ostrel.Hosting;
using Ostrel.Scenes;
using Velmora.AppShell.BackKey;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Waiting;
using Velmora.AppShell.Windows;

namespace Velmora.Tests.AppShell;

public sealed class BackKeyTests : IDisposable
{
    private readonly WindowGame game = new();
    private string answered = "";

    public void Dispose() => game.Dispose();

    /// <summary>Who is there, and who gets the key.</summary>
    [Theory]
    [InlineData("busy step window handler", "")]
    [InlineData("switching step window handler", "")]
    [InlineData("step window handler", "step")]
    [InlineData("window handler", "window")]
    [InlineData("block window handler", "window")]
    [InlineData("handler", "handler")]
    [InlineData("block handler", "handler")]
    [InlineData("", "GameExitGamePanel")]
    [InlineData("block", "")]
    public void TheKeyGoesToTheFirstWhoWantsIt(string present, string expected)
    {
        // An empty string splits into one empty name, which matches no case, so nobody is set up.
        foreach (string who in present.Split(' '))
        {
            switch (who)
            {
                case "busy":
                    WaitingManager.Instance.OpenWindow();
                    break;
                case "switching":
                    GameBase.Instance.SwitchScene(GameBase.Scenes.Init);
                    break;
                case "step":
                    BackEventManager.Subscribe(() => Answer(who), BackEventManager.TutorialPriority, who);
                    break;
                case "window":
                    PopWindowBuilder.Pop(PopName.GameNoWifiTipPanel).Then(_ => Answer(who));
                    break;
                case "handler":
                    BackEventManager.Subscribe(() => Answer(who), 4, who);
                    break;
                case "block":
                    BackEventManager.ForbidExit(new Scenode("Owner"));
                    break;
            }
        }

        game.Game.Run(.2); // Soon the next scene ends the window.
        string before = WindowGame.Shown;
        game.Press(Key.Escape);
        // If somebody answered, or nothing new is shown, the answer counts; otherwise the window
        // that the key opened. With nobody present, Shown goes from "" to GameExitGamePanel, and
        // that is compared.
        Assert.Equal(expected, WindowGame.Shown == before || answered.Length > 0 ? answered : WindowGame.Shown);
    }

    private bool Answer(string who)
    {
        // Names are appended, so a key that reached two of them would give "stepwindow" and fail.
        answered += who;
        return true;
    }
}
