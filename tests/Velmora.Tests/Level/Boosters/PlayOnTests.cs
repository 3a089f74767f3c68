/*
 * Plays a level with one move to its loss and tries each way out of the fail window: paying,
 * declining, and declining again when a streak or a pass is at stake. Lose brings each test to the
 * moment the window opens; from there the tests press buttons or Escape and compare moves, coins
 * and open windows.
 */
using Autopilot;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Windows;
using Velmora.Board.Contents;
using Velmora.Board.View;
using Velmora.ClientCore.Geometry;
using Velmora.Economy.Wallet;
using Velmora.Events.MedalPass;
using Velmora.Events.WinStreak;
using Velmora.Level.Rules;
using Velmora.Level.Session;
using Velmora.Pieces.Specials;
using Velmora.Tests.AppShell;
using Velmora.Tests.Board;

namespace Velmora.Tests.Level.Boosters;

/// <summary>The last move hasn't met the goals.</summary>
public class PlayOnTests
{
    /// <summary>
    /// The fail window and both windows that ask once more have their buy button at this same path.
    /// </summary>
    private const string Buy = "BuyItemButton/GreenImage";

    /// <summary>Each time it costs more, and brings more.</summary>
    [Fact]
    public void Who_pays_plays_on()
    {
        using var level = Lose(coins: 1000);
        level.Game.Run(.3);
        foreach (string button in (string[])[Buy, "BaseBoard/CloseButton"])
        {
            // Neither button may react yet, so below the coins are still 1000 and the window is
            // still open.
            UiRoot.Instance.mRoot.Find(nameof(PopName.GameFailPanel)).Get<Button>(button).Click(); // Too early: he still taps on the board.
        }

        level.Game.Run(.3);
        Assert.Equal((1000, nameof(PopName.GameFailPanel)), (MUserInfoManager.Instance.GetCoins(), WindowGame.Shown));
        level.Answer(PopName.GameFailPanel, Buy);
        level.WaitForMove();
        // The first round costs 300 and brings five moves, but no bomb.
        Assert.Equal((5, 700, 0), (LevelGame.Moves, MUserInfoManager.Instance.GetCoins(), ILiveContent.Count<HorVCrossGrayBomb>()));

        // Cuts the five bought moves to one, so that the next move loses again.
        SessionInfo.current.rule.RemainMoves = 1;
        level.MakeMoves(1);
        level.Game.RunUntil(static () => WindowGame.Shown == nameof(PopName.GameFailPanel));
        level.Game.Run(1);
        level.Answer(PopName.GameFailPanel, Buy);
        level.WaitForMove();
        // The second round costs 500, from 700 down to 200, and brings ten moves and a bomb.
        Assert.Equal((10, 200), (LevelGame.Moves, MUserInfoManager.Instance.GetCoins()));
        Assert.True(ILiveContent.Contains<HorVCrossGrayBomb>());
        Assert.Empty(level.Game.Host.Errors);
    }

    /// <summary>Too few coins decide nothing; the player does.</summary>
    [Fact]
    public void Who_declines_has_lost()
    {
        // One coin short of the first price.
        using var level = Lose(coins: 299);
        level.Game.Run(1);
        level.Answer(PopName.GameFailPanel, Buy);
        level.Game.Run(.5);
        Assert.Equal($"{PopName.GameFailPanel} {PopName.GameNoWifiTipPanel}", WindowGame.Shown); // Coins are sold online.
        // The key closes only the upper window; the fail window below it still waits for a
        // decision.
        level.Game.Host.Window.Press(Key.Escape);
        level.Game.Run(.5);
        Assert.Equal(nameof(PopName.GameFailPanel), WindowGame.Shown);
        Assert.Equal(PlayingMode.YouLose, SessionInfo.current.rule.GetMode());
        level.Game.Host.Window.Press(Key.Escape);
        level.Game.Run(.5);
        // Declining for good clears the board: neither contents nor drawn slots remain.
        Assert.Empty(ILiveContent.all);
        Assert.Empty(SceneLoader.Active.Roots.SelectMany(static root => root.GetAll<SlotRenderer>()));
        Assert.Equal(299, MUserInfoManager.Instance.GetCoins());
    }

    /// <summary>Whoever has more at stake than the level is asked once more, and can still play on.</summary>
    [Theory]
    [InlineData(2, false, PopName.GameWinStreekRecommentPanel, "WinSteakItem2")]
    [InlineData(0, true, PopName.GameOnePassRecommentPanel, "OnePassItem Arrow OnePassItem")]
    [InlineData(3, true, PopName.GameOnePassRecommentPanel, "WinSteakItem3 OnePassItem")]
    public void Who_declines_sees_what_he_loses(int streak, bool hasPass, PopName window, string losses)
    {
        // Each answer needs a level of its own, which is disposed at the end of its round, also
        // after the continue.
        foreach (bool pays in (bool[])[true, false])
        {
            using var level = Lose(coins: 300, () =>
            {
                // These flags decide which window asks and what it lists.
                WinStreekMgr.Instance.m_WinStreekInfo.IsWinStreekActived = streak > 0;
                WinStreekMgr.Instance.m_WinStreekInfo.WinStreekLevel = streak;
                OneTimePassMgr.Instance.m_OneTimePassInfo.IsOneTimePassActived = hasPass;
            });
            level.Game.Host.Window.Press(Key.Escape);
            level.Game.Run(1.5);
            Assert.Equal($"{window}", WindowGame.Shown);
            // The names come in the order of the children; the item of the streak carries its
            // level, as in WinSteakItem2.
            Assert.Equal(losses, string.Join(' ', UiRoot.Instance.mRoot.Find($"{window}/BgImage/ItemContainer").Children.Select(static item => item.Name)));
            if (pays)
            {
                level.Answer(window, Buy);
                level.WaitForMove();
                // The 300 coins are just the first price, so paying here costs the same as in the
                // fail window.
                Assert.Equal((5, 0), (LevelGame.Moves, MUserInfoManager.Instance.GetCoins()));
                continue;
            }

            level.Game.Host.Window.Press(Key.Escape);
            level.Game.Run(1);
            // A lost streak has a window of its own, even if a pass is lost with it; without a
            // streak the retry window follows directly.
            Assert.Equal(streak > 0 ? nameof(PopName.GameWinStreekLevePanel) : nameof(PopName.GameRetryPanel), WindowGame.Shown);
            Assert.Equal((300, 0), (MUserInfoManager.Instance.GetCoins(), WinStreekMgr.Instance.CurrentWinStreekLevel()));
            Assert.Empty(level.Game.Host.Errors);
        }
    }

    /// <summary>
    /// Returns as soon as the fail window is shown, so a caller who wants to click has to let some
    /// time pass first.
    /// </summary>
    private static LevelGame Lose(int coins, Action? prepare = null)
    {
        var level = new LevelGame(() =>
        {
            // Runs while the level is being set up, so the events are in place before the board is
            // made.
            prepare?.Invoke();
            var design = Sketches.Make(". . . . .|. . r r .|. . . . .|. . . . .");
            design.movesCount = 1;
            return design;
        });
        MUserInfoManager.Instance.SetGoodsCount(GoodsId.Coin, coins);
        level.Tap(new int2(2, 2));
        level.Game.RunUntil(static () => WindowGame.Shown == nameof(PopName.GameFailPanel));
        return level;
    }
}
