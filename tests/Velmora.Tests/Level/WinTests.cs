using Autopilot;
using Velmora.AppShell.Positions;
using Velmora.Board.Cells;
using Velmora.Board.Designs;
using Velmora.ClientCore.Geometry;
using Velmora.Economy.Wallet;
using Velmora.Events.ChestChallenge;
using Velmora.Events.MedalPass;
using Velmora.Level.Rules;
using Velmora.Tests.Board;

namespace Velmora.Tests.Level;

public class WinTests
{
    /// <summary>From the last goal on: never, then in each part of the show.</summary>
    public static TheoryData<double> Touches => [999, 3.6, 4, 5, 5.6, 6, 6.6, 8];

    /// <summary>The player's level before, whether it is won in the chest challenge and with the medal pass, and what that brings: levels, cash, medals.</summary>
    [Theory]
    [InlineData(5, false, false, 1, 2, 0)]
    [InlineData(5, false, true, 1, 2, 1)]
    [InlineData(5, true, false, 0, 0, 0)]
    [InlineData(120, false, false, 1, 2, 0)]
    [InlineData(121, false, false, 0, 2, 0)]
    public void A_win_brings(int level, bool isChest, bool hasPass, int levels, int cash, int medals)
    {
        using var game = new BoardGame();
        var wallet = MUserInfoManager.Instance;
        wallet.userInfo.Level = level;
        wallet.AddEnergy(3, TessalyPos.CompleteLevelGotEnergy);
        GameTreasureMgr.Instance.startTreasureTask();
        GameTreasureMgr.Instance.IsTreasureMode = isChest;
        OneTimePassMgr.Instance.m_OneTimePassInfo.IsOneTimePassActived = hasPass;
        var before = (Level: wallet.GetLevel(), Cash: wallet.GetCashs(), Coins: wallet.GetCoins(), Lives: wallet.GetEnergys());

        // The last move meets the last goal.
        Win(game, moves: 1);
        Assert.Equal((levels, cash, 40, 0), (wallet.GetLevel() - before.Level, wallet.GetCashs() - before.Cash, wallet.GetCoins() - before.Coins, wallet.GetEnergys() - before.Lives));
        Assert.Equal(medals, Math.Sign(wallet.GetGoodsCount(GoodsId.Medal)));
    }

    /// <summary>Each move that is left brings one coin or two, whether the player looks on or not.</summary>
    [Theory, MemberData(nameof(Touches))]
    public void The_moves_that_are_left_are_paid_once(double touch)
    {
        const int left = 8;
        using var game = new BoardGame();
        Win(game, moves: left + 1, touch);
        Assert.InRange(LevelHelper.Instance.LevelClearReward - 40, left, 2 * left);
    }

    private static void Win(BoardGame game, int moves, double touch = double.MaxValue)
    {
        var design = Designs.Draw("RR.... ...... ...... ...... ...... ......");
        (design.number, design.movesCount) = (3, moves);
        design.goals[0]["count_0"].Int = 2;
        game.Start(design);
        BoardGame.Rule.Tap(Slot.all[new int2(0, 5)]);
        double start = Ostrel.Timing.Clock.Now;
        game.Game.RunUntil(() =>
        {
            game.Game.Host.Window.IsPointerDown = Ostrel.Timing.Clock.Now > start + touch;
            return LevelDesign.selected == null;
        });
        Assert.Empty(game.Game.Host.Errors);
    }
}
