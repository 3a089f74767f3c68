using Autopilot;
using Velmora.AppShell.Positions;
using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Designs;
using Velmora.ClientCore.Geometry;
using Velmora.Economy.Wallet;
using Velmora.Events.ChestChallenge;
using Velmora.Events.MedalPass;
using Velmora.Events.WinStreak;
using Velmora.Level.Ending;
using Velmora.Level.Rules;
using Velmora.Level.Session;
using Velmora.Level.Taps;
using Velmora.Pieces.Chips;
using Velmora.Tests.Board;

namespace Velmora.Tests.Level;

public class WinTests
{
    /// <summary>From the last goal on: never, then in each part of the show.</summary>
    public static TheoryData<double> Touches => [999, 3.6, 4, 5, 5.6, 6, 6.6, 8];

    /// <summary>The player's level before, counted from the last one, whether it is won in the chest challenge and with the medal pass, and what that brings: levels, cash, medals.</summary>
    [Theory]
    [InlineData(-195, false, false, 1, 2, 0)]
    [InlineData(-195, false, true, 1, 2, 1)]
    [InlineData(-195, true, false, 0, 0, 0)]
    [InlineData(0, false, false, 1, 2, 0)]
    [InlineData(1, false, false, 0, 2, 0)]
    public void A_win_brings(int fromLast, bool isChest, bool hasPass, int levels, int cash, int medals)
    {
        using var game = new BoardGame();
        var wallet = MUserInfoManager.Instance;
        wallet.userInfo.Level = StoreManager.Instance.getLastGameConfig()!.levelMax + fromLast;
        wallet.AddEnergy(3, TessalyPos.CompleteLevelGotEnergy);
        GameTreasureMgr.Instance.startTreasureTask();
        GameTreasureMgr.Instance.IsTreasureMode = isChest;
        OneTimePassMgr.Instance.m_OneTimePassInfo.IsOneTimePassActived = hasPass;
        var before = (Level: wallet.GetLevel(), Cash: wallet.GetCashs(), Coins: wallet.GetCoins(), Lives: wallet.GetEnergys());

        // The last move meets the last goal.
        Win(game, moves: 1);
        Assert.Equal((levels, cash, 40, 0), (wallet.GetLevel() - before.Level, wallet.GetCashs() - before.Cash, wallet.GetCoins() - before.Coins, wallet.GetEnergys() - before.Lives));
        Assert.Equal(medals, Math.Sign(wallet.GetGoodsCount(GoodsId.Medal)));
        int[] lines = [.. Enumerable.Repeat(GoodsId.Cash, Math.Sign(cash)), GoodsId.Coin, .. Enumerable.Repeat(GoodsId.Medal, medals)];
        Assert.Equal(lines, WonLevel.From(SessionInfo.current.played).Rewards.Select(static line => line.type));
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

    /// <summary>In the show, those behind bars break out first.</summary>
    [Fact]
    public void Each_move_that_is_left_finds_a_tile_even_behind_bars()
    {
        using var game = new BoardGame();
        var design = Sketches.Make("r r .% .%|.% .% .% .%|.% .% .% .%|.% .% .% .%", "red 2");
        design.movesCount = 9;
        game.Start(design);
        BoardGame.Rule.Tap(Slot.all[new int2(0, 3)]);
        game.Game.RunUntil(static () => LevelDesign.selected == null);
        Assert.InRange(LevelHelper.Instance.LevelClearReward - 40, 8, 16);
    }

    /// <summary>The game is closed or killed at many moments between the last goal and the next level. What the moves that are left would have brought is the player's, too.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_won_level_outlives_the_game(bool isKilled)
    {
        const int left = 8;
        using var game = new BoardGame();
        for (double moment = .05; moment < 12; moment += .23)
        {
            var wallet = MUserInfoManager.Instance;
            wallet.SetGoodsCount(GoodsId.Life, 3);
            WinStreekMgr.Instance.m_WinStreekInfo.IsWinStreekActived = OneTimePassMgr.Instance.m_OneTimePassInfo.IsOneTimePassActived = true;
            var before = (Level: wallet.GetLevel(), Coins: wallet.GetCoins(), Cash: wallet.GetCashs(), Medals: wallet.GetGoodsCount(GoodsId.Medal), Streak: WinStreekMgr.Instance.CurrentWinStreekLevel());
            MeetTheGoal(game, moves: left + 1);
            game.Game.Run(moment);
            int seen = LevelHelper.Instance.LevelClearReward;
            if (isKilled)
            {
                game.Game.Frame();
            }
            else
            {
                game.Game.Leave();
            }

            game.Restart();

            wallet = MUserInfoManager.Instance;
            Assert.Equal(
                (before.Level + 1, before.Cash + 2, before.Medals + 10, Math.Min(before.Streak + 1, 3), 3),
                (wallet.GetLevel(), wallet.GetCashs(), wallet.GetGoodsCount(GoodsId.Medal), WinStreekMgr.Instance.CurrentWinStreekLevel(), wallet.GetEnergys()));

            // The gifts of the streak go off, too.
            int coins = wallet.GetCoins() - before.Coins;
            Assert.InRange(coins, Math.Max(seen, 40 + left), 40 + 2 * left + 6);
        }
    }

    /// <summary>The player has just said so when the last tile is counted.</summary>
    [Fact]
    public void A_won_level_cant_be_given_up()
    {
        using var game = new BoardGame();
        var show = new WinWitness();
        MeetTheGoal(game, moves: 1, show);
        BoardGame.Rule.Leave();
        game.Game.RunUntil(static () => LevelDesign.selected == null);
        Assert.True(show.HasWon);
    }

    /// <summary>Nothing comes after the tiles that are there.</summary>
    [Fact]
    public void A_level_that_asks_for_nothing_is_won_by_the_first_move()
    {
        using var level = new LevelGame(static () =>
        {
            var design = Designs.Draw("RRGB GBGB BGBG GBGB");
            design.goals.Clear();
            design.slots.ForEach(static slot => slot.content.RemoveAll(static piece => piece.name == "Generator"));
            return design;
        });
        level.Tap(new int2(0, 3));
        level.GoOnAfterWin();
        Assert.Equal("Level 2", LevelGame.Title);
        Assert.Empty(level.Game.Host.Errors);
    }

    /// <summary>Taps the last tiles that are wanted. The gifts of a streak may have taken the place of some.</summary>
    private static void MeetTheGoal(BoardGame game, int moves, LevelShow? show = null)
    {
        var design = Designs.Draw("RRRR.. ...... ...... ...... ...... ......");
        (design.number, design.movesCount) = (3, moves);
        design.goals[0]["count_0"].Int = 2;
        game.Start(design, show);
        BoardGame.Rule.Tap(Slot.all.Values.First(static cell => cell.chip is SimpleChip { color: ItemColor.Red } && Groups.Matcher(cell).Count > 1));
    }

    private static void Win(BoardGame game, int moves, double touch = double.MaxValue)
    {
        MeetTheGoal(game, moves);
        double start = Ostrel.Timing.Clock.Now;
        game.Game.RunUntil(() =>
        {
            game.Game.Host.Window.IsPointerDown = Ostrel.Timing.Clock.Now > start + touch;
            return LevelDesign.selected == null;
        });
        Assert.Empty(game.Game.Host.Errors);
    }

    private sealed class WinWitness : LevelShow
    {
        public bool HasWon { get; private set; }

        public override void ShowWin() => HasWon = true;
    }
}
