/*
 * Checks how a level helps a player who hesitates or is stuck: tiles pulse as a hint, and a board
 * without moves is shuffled or begun again. The hint tests build a LevelGame, let its clock run
 * and read the pulsing cells through FindHints. A_dead_board drives a plain BoardGame and passes a
 * RestartWitness as its show, so that a restart leaves a mark the test can read. The board and the
 * player's goods are reached through static members, so a test makes its game first and reads them
 * afterwards.
 */
using Autopilot;
using Ostrel.Hosting;
using Velmora.AppShell.Windows;
using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.ClientCore.Geometry;
using Velmora.Economy.Wallet;
using Velmora.Events.WinStreak;
using Velmora.Level.Loading;
using Velmora.Level.Rules;
using Velmora.Level.Session;
using Velmora.StartUp;
using Velmora.Tests.AppShell;
using Velmora.Tests.Board;

namespace Velmora.Tests.Level;

/// <summary>What the game does for a player who sees no move, or has none.</summary>
public class HelpTests
{
    /// <summary>
    /// Rows are listed from the highest y down, so with five rows the red pair lies at y 4 and the
    /// five P tiles at y 2. Two groups of different size are needed to show that the larger one is
    /// chosen.
    /// </summary>
    private const string Board = "RR... ..... PPPPP ..... .....";

    [Fact]
    public void After_six_seconds_the_largest_group_pulses_until_the_next_tap()
    {
        using var level = new LevelGame(static () => Designs.Draw(Board));
        // Stopping at five seconds and again at six pins the hint to the second between them.
        level.Game.Run(5);
        Assert.Empty(FindHints());
        level.Game.Run(1);
        Assert.Equal(Enumerable.Range(0, 5).Select(static x => new int2(x, 2)), FindHints());
        // The tap goes to the red pair and not to the pulsing group, so it shows that a tap
        // elsewhere ends the hint too.
        level.Tap(new int2(0, 4));
        Assert.Empty(FindHints());
    }

    /// <summary>But nothing chimes behind it. Nor is a hint needed in a lesson, which shows what to do.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_window_delays_no_hint(bool isLesson)
    {
        var ear = new Ear();
        using var level = new LevelGame(
            () =>
            {
                // loadLevel fills currLevelDesign, so it has to run before that is returned. The
                // lesson needs this real level; the other case needs the drawn board, whose
                // largest group is known.
                LevelsManager.Instance.loadLevel(1);
                return isLesson ? LevelsManager.Instance.currLevelDesign! : Designs.Draw(Board);
            },
            teaches: isLesson);
        // The ear joins once the level stands, so it collects what is heard from here on, with the
        // window open.
        RunningGame.Current.AddModule(ear);
        PopWindowBuilder.Pop(PopName.GameSettingViewPanel);
        level.Game.Run(7);
        // One comparison serves both cases: a lesson must have no hints, and the ordinary board
        // must have some although the window is open.
        Assert.Equal(isLesson, FindHints().Count == 0);
        Assert.DoesNotContain("hint", ear.Heard);
    }

    /// <summary>The tap comes just before the hint would.</summary>
    [Fact]
    public void What_flies_together_gives_no_hint()
    {
        using var level = new LevelGame(static () => Designs.Draw(Board));
        level.Game.Run(5.5);
        level.Press(new int2(2, 2));
        for (int frame = 0; frame < 30; frame++)
        {
            // The board is looked at after each frame, because a pulse that began and ended within
            // the run would escape a single look at the end.
            level.Game.Frame();
            Assert.Empty(FindHints());
        }
    }

    /// <summary>A row between walls, so that nothing new comes. Its first two tiles are tapped, or the second is painted over while the player thinks.</summary>
    [Theory]
    [InlineData("r r g b g b", true, "mended")]
    [InlineData("r r g b g b", false, "mended")]
    [InlineData("r r g b y p", true, "begins again")]
    [InlineData("r r g b y p", false, "begins again")]
    [InlineData("r r g b y H", true, "goes on")]
    [InlineData("r r g b y H%", true, "begins again")] // No tap reaches it there.
    public void A_dead_board(string row, bool isTapped, string end)
    {
        using var game = new BoardGame();
        var witness = new RestartWitness();
        const string walls = "U U U U U U";
        // The row under test is the second of four, which puts it at y 2; the cells used below
        // follow from that.
        game.Start(Sketches.Make($"{walls}|{row}|{walls}|{walls}"), witness);
        // The record is fetched before anything happens, so the shuffles are counted on this
        // object even if the rule has changed by the end.
        var record = BoardGame.Rule.biEventMatch.MatchLevel;
        if (isTapped)
        {
            // Tapping takes the pair away: "r r g b g b" leaves g b g b, which a shuffle can pair,
            // while "r r g b y p" leaves four different colours, which none can.
            BoardGame.Rule.Tap(Slot.all[new int2(0, 2)]);
        }
        else
        {
            // Repainting breaks the pair without a tap. "r r g b g b" becomes red, orange, g, b,
            // g, b, where only a shuffle brings equal tiles together.
            Slot.all[new int2(1, 2)].Repaint(ItemColor.Orange);
        }

        game.Game.Run(5);
        // The restart is asked about first, so a board that has begun again is not taken for a
        // mended one. "goes on" is what remains: no restart, and still no move.
        Assert.Equal(end, witness.HasRestarted ? "begins again" : BoardGame.Rule.IsThereAnyMoves() ? "mended" : "goes on");
        Assert.Equal(end == "mended" ? 1u : 0, record.ShuffleTime);
    }

    /// <summary>The player is told, and has his life and his streak again, whatever he does then.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_board_that_no_shuffle_mends_costs_nothing(bool goesOn)
    {
        using var level = new LevelGame(static () =>
        {
            // The goods are set while the design is being made, so they are in place when the
            // level begins. Beginning costs one of the four lives; the 4 expected later therefore
            // means that it was given back.
            MUserInfoManager.Instance.SetGoodsCount(GoodsId.Life, 4);
            WinStreekMgr.Instance.m_WinStreekInfo.IsWinStreekActived = true;
            WinStreekMgr.Instance.m_WinStreekInfo.WinStreekLevel = 2;
            return Sketches.Make("U U U U U U|r r g b y p|U U U U U U|U U U U U U");
        });
        level.Tap(new int2(0, 2));
        if (!goesOn)
        {
            level.Game.Run(3);
            // The game is restarted with the panel unanswered, and InitStorage then reads the
            // saved state. The life and the streak must already have been saved by that time.
            level.Game.Restart();
            GameInit.InitStorage();
            Assert.Equal((4, 2), (MUserInfoManager.Instance.GetEnergys(), WinStreekMgr.Instance.CurrentWinStreekLevel()));
            return;
        }

        level.Game.RunUntil(static () => WindowGame.Shown == nameof(PopName.GameRestartPanel));
        Assert.Equal((4, 2), (MUserInfoManager.Instance.GetEnergys(), WinStreekMgr.Instance.CurrentWinStreekLevel()));
        level.Answer(PopName.GameRestartPanel, "RestartButton");
        level.WaitForMove();
        // Playing again pays a life, from 4 to 3, and counts as the first attempt. The second
        // number here is the attempt, not the streak.
        Assert.Equal((3, 1), (MUserInfoManager.Instance.GetEnergys(), SessionInfo.current.played.Attempt));
        Assert.Equal(2, WinStreekMgr.Instance.lastStreakLevel);
    }

    /// <summary>
    /// A cell counts as hinted while its chip's animator plays "ChipColor"; cells without a chip or
    /// an animator are passed over. The order is by x alone, which is enough to compare hints that
    /// lie in one row.
    /// </summary>
    private static List<int2> FindHints() =>
        [.. Slot.all.Values.Where(static cell => cell.chip is { animator: { } animator } && animator.IsPlaying("ChipColor")).Select(static cell => cell.position).OrderBy(static place => place.x)];

    /// <summary>
    /// HasRestarted is set and never cleared, so each board needs a witness of its own.
    /// </summary>
    private sealed class RestartWitness : LevelShow
    {
        public bool HasRestarted { get; private set; }

        public override void ShowRestart() => HasRestarted = true;
    }
}
