/*
 * Plays at random to find states the player can't get out of: once with windows, toasts and
 * waiting alone, once with the whole game from its start. A seeded Random picks at most one action
 * for each frame, so the same seed repeats the same choices. After that the back key must lead out
 * again, and the host must have no errors. Another call of chance, or another order of them,
 * changes the rest of the run for that seed.
 */
using System.Numerics;
using Ostrel.Hosting;
using Ostrel.Resources;
using Ostrel.Windowless;
using Velmora.AppShell.BackKey;
using Velmora.AppShell.Dialogs;
using Velmora.AppShell.Toasts;
using Velmora.AppShell.Waiting;
using Velmora.AppShell.Windows;
using Velmora.Level.Session;
using Velmora.StartUp;

namespace Velmora.Tests.AppShell;

public sealed class MonkeyTests
{
    private static readonly PopName[] Windows =
        [PopName.CommonDialogPanel, PopName.GameLoadRetryPanel, PopName.GameUpgradePanel, PopName.GameNoWifiTipPanel];

    /// <summary>Whatever is opened, clicked and pressed at whatever moment: the way out stays open, and nothing stays behind.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void NoPlayerIsEverStuck(int seed)
    {
        using var game = new WindowGame();
        var chance = new Random(seed);
        var window = game.Game.Host.Window;
        for (int frame = 0; frame < 3000; frame++)
        {
            // Numbers without a case do nothing, so that most frames just let time pass and
            // windows are met half open or half closed.
            switch (chance.Next(30))
            {
                case 0:
                    Open(chance);
                    break;
                case 1:
                    // The window needn't be open. Two times out of three it is destroyed as well.
                    UIManager.Instance.CloseWindow(Windows[chance.Next(Windows.Length)].ToString(), destroy: chance.Next(3) > 0);
                    break;
                case 2:
                    window.Press(Key.Escape);
                    break;
                case 3:
                    ToastManager.Instance.ShowMessage("Hello", chance.Next(-200, 200));
                    break;
                // Waiting is opened in about one of 120 frames but closed in one of 30, since it
                // swallows the back key and would otherwise block most of the run.
                case 4 when chance.Next(4) == 0:
                    WaitingManager.Instance.OpenWindow(chance.Next(2));
                    break;
                case 5:
                    WaitingManager.Instance.CloseWindow();
                    break;
                // Must stand before the case without a condition, which presses the pointer: the
                // same numbers press and release in turn.
                case 6 or 7 or 8 when window.IsPointerDown:
                    window.IsPointerDown = false;
                    break;
                case 6 or 7 or 8:
                    // Where the buttons are, but for the one that ends the game.
                    window.Pointer = new Vector2(chance.Next(380, 700), chance.Next(400, 1000));
                    window.IsPointerDown = true;
                    break;
            }

            game.Game.Frame();
        }

        // A pointer still held down or a waiting window would get in the way of the keys that
        // follow.
        window.IsPointerDown = false;
        WaitingManager.Instance.CloseWindow(closeImmediate: true);
        // An answer may open another window, so one key for each window isn't enough; the limit of
        // 40 ends the loop if the windows never do.
        for (int i = 0; i < 40 && UIManager.Instance.hasPopupShowTop(); i++)
        {
            game.Press(Key.Escape);
        }

        UIManager.Instance.ClearAllWindows();
        // Gives toasts and closing windows time to go before the root has to be empty.
        game.Game.Run(3);
        Assert.Empty(UiRoot.Instance.mRoot.Children);
        Assert.False(BackEventManager.ForbidenExit);
        Assert.Empty(game.Game.Host.Errors);

        game.Press(Key.Escape);
        Assert.Equal(nameof(PopName.GameExitGamePanel), WindowGame.Shown);
    }

    /// <summary>From the start on, through home and levels that are played, left, lost and won: whatever is clicked and pressed, and whatever comes by itself, the player can play on.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void NoPlayerIsEverStuckInALevel(int seed)
    {
        using var game = new WindowlessGame(ContentLocation.Find());
        VelmoraGame.Start();
        var chance = new Random(seed);
        var window = game.Host.Window;
        for (int frame = 0; frame < 20000; frame++)
        {
            // When the condition of 1 or 2 fails, the number falls through to "< 6" and moves the
            // pointer. So a resize comes in one of 1200 frames, a dialog in one of 600.
            switch (chance.Next(60))
            {
                case 0:
                    window.Press(Key.Escape);
                    break;
                case 1 when chance.Next(20) == 0:
                    (window.Width, window.Height) = (chance.Next(375, 1200), chance.Next(667, 1334));
                    break;
                case 2 when chance.Next(10) == 0:
                    // As "Can't save" comes by itself.
                    PopWindowBuilder.Pop(PopName.CommonDialogPanel, new CommonPanelData { displayCloseBtn = false });
                    break;
                case < 6:
                    window.Pointer = new Vector2(chance.Next(window.Width), chance.Next(window.Height));
                    break;
                case < 12:
                    window.IsPointerDown = !window.IsPointerDown;
                    break;
            }

            game.Frame();
        }

        window.IsPointerDown = false;
        // Each check presses the key and lets a second pass, so the condition itself leads the
        // player out, window by window.
        game.RunUntil(() =>
        {
            window.Press(Key.Escape);
            game.Run(1);

            // A guide stays until the player does what it points at.
            return WindowGame.Shown.Replace(" UINewPlayerGuide", "", StringComparison.Ordinal) is "UIMain" or "UIChapterSelect"
                || (WindowGame.Shown is "" or "GuideInGame" && SessionInfo.current is { rule.CanBeLeft: true });
        });
        // The game is now at home, at the choice of chapters, or in a level that can be left.
        Assert.Empty(game.Host.Errors);
    }

    private static void Open(Random chance)
    {
        var window = Windows[chance.Next(Windows.Length)];
        // This window is opened without data.
        if (window == PopName.GameNoWifiTipPanel)
        {
            PopWindowBuilder.Pop(window);
            return;
        }

        // The message has up to 199 letters, with a space in place of every fifth so that it can
        // be broken into lines. One window in five gets an action for OK that opens a further one.
        PopWindowBuilder.Pop(window, new CommonPanelData
        {
            title = "Title",
            message = new string('m', chance.Next(200)).Replace("mmmmm", "mmmm "),
            cancelBtnName = chance.Next(2) == 0 ? "" : "No",
            displayCloseBtn = chance.Next(2) == 0,
            isOkLoss = chance.Next(2) == 0,
            clickOkNotClose = chance.Next(5) == 0 ? () => Open(chance) : null,
        }).Then(answer =>
        {
            // The answer is null when the windows are cleared. Opening one then would leave it
            // behind after the final ClearAllWindows.
            if (answer != null && chance.Next(3) == 0)
            {
                Open(chance);
            }
        });
    }
}
