using Autopilot;
using Ostrel.Scenes;
using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Contents;
using Velmora.Board.Play;
using Velmora.Board.Traits;
using Velmora.ClientCore.Geometry;
using Velmora.Pieces.Specials;

namespace Velmora.Tests.Board;

public class TapTests
{
    /// <summary>The two upper rows of a board whose first cell is tapped, and how many tiles go. "x" matches every colour.</summary>
    [Theory]
    [InlineData("r . . .", "r . . .", 2)]
    [InlineData("r . . .", ". r . .", 0)]
    [InlineData("r r . r", ". r r r", 6)]
    [InlineData("r x p .", ". _ . .", 3)]
    [InlineData("r . r r", ". . . .", 0)]
    public void A_tap_clears_what_is_joined_by_straight_sides(string first, string second, int gone)
    {
        using var game = new BoardGame(() => Sketches.Make($"{first}|{second}|. . . .|. . . .|. . o o"));
        int cleared = 0;
        Project.onSlotContentPrepareToDestroy.Add(piece => cleared += piece is IChip ? 1 : 0);
        BoardGame.Rule.Tap(Slot.all[new int2(0, 4)]);
        game.Settle();
        Assert.Equal((gone, gone > 0 ? 1 : 0), (cleared, BoardGame.Rule.UsedMoves));
    }

    [Theory]
    [InlineData(4, null)]
    [InlineData(5, "HorVGrayBomb")]
    [InlineData(6, "HorVGrayBomb")]
    [InlineData(7, "GrayBomb")]
    [InlineData(8, "GrayBomb")]
    [InlineData(9, "DiscoBomb")]
    [InlineData(12, "DiscoBomb")]
    public void A_large_group_becomes(int tiles, string? special)
    {
        using var game = new BoardGame(() => Sketches.Make(string.Join('|', Enumerable.Range(0, 4).Select(y =>
            string.Join(' ', Enumerable.Range(0, 6).Select(x => 6 * y + x < tiles ? 'r' : '.'))))));
        BoardGame.Rule.Tap(Slot.all[new int2(0, 3)]);
        game.Settle();
        var made = Slot.all.Values.Select(static cell => cell.chip!).SingleOrDefault(static chip => chip is IBomb).Alive();
        Assert.Equal((special, special == null ? null : 0), (made?.Node.Name, made?.slot!.x));
    }

    [Fact]
    public void A_special_piece_has_a_colour_of_its_group()
    {
        using var game = new BoardGame(static () => Sketches.Make("x p p .|p p p .|p p p .|. . . ."));
        BoardGame.Rule.Tap(Slot.all[new int2(0, 3)]);
        game.Settle();
        Assert.Equal(ItemColor.Purple, Assert.Single(ILiveContent.GetAll<NodeGrayBomb>()).color);
    }

    [Fact]
    public void The_tiles_of_a_large_group_are_seen_until_their_special_piece_is()
    {
        using var game = new BoardGame(() => Sketches.Make("r r r r r|. . . . .|. . . . .|. . o o ."));
        var cell = Slot.all[new int2(2, 3)];
        BoardGame.Rule.Tap(cell);
        game.Game.RunUntil(() =>
        {
            Assert.NotNull(cell.chip);
            return cell.chip is IBomb;
        });
    }

    /// <summary>The second tap comes while a rocket is being made of the first group.</summary>
    [Fact]
    public void A_tap_counts_only_when_the_board_is_ready()
    {
        using var level = new LevelGame(static () => Designs.Draw("RRRRR YBYBY BYBYB YBYGG"));
        level.Tap(new int2(0, 3));
        level.Game.Run(.1);
        level.Tap(new int2(4, 0));
        level.Game.Run(1.5);
        Assert.Equal(19, LevelGame.Moves);
        level.Tap(new int2(4, 0));
        Assert.Equal(18, LevelGame.Moves);
    }

    [Fact]
    public void What_still_falls_costs_no_move()
    {
        using var game = new BoardGame(() => Sketches.Make("o o . .|r r . .|. . . .|. . . ."));
        var cell = Slot.all[new int2(0, 2)];
        BoardGame.Rule.Tap(cell);
        game.Game.RunUntil(() => cell.chip is { falling: true } && BoardGame.IsWaiting, atMost: 1);
        BoardGame.Rule.Tap(cell);
        game.Settle();
        Assert.Equal(1, BoardGame.Rule.UsedMoves);
        BoardGame.Rule.Tap(cell);
        Assert.Equal(2, BoardGame.Rule.UsedMoves);
    }

    /// <summary>The report counts the refused tap, too.</summary>
    [Fact]
    public void A_rocket_waits_for_one_that_falls_beside_it()
    {
        using var game = new BoardGame(() => Sketches.Make(". H . .|H r r .|. . . .|. . . ."));
        BoardGame.Rule.Tap(Slot.all[new int2(1, 2)]);
        game.Game.RunUntil(static () => Slot.all[new int2(1, 2)].chip is IBomb and IChip { falling: true } && BoardGame.IsWaiting, atMost: 1);
        BoardGame.Rule.Tap(Slot.all[new int2(0, 2)]);
        Assert.Equal((1, 1u), (BoardGame.Rule.UsedMoves, BoardGame.Rule.biEventMatch.MatchLevel.TotalBoostUsed));
    }

#if DEBUG
    /// <summary>The first cell is tapped, as it is, while another tap is at work, or after its tile has gone.</summary>
    [Theory]
    [InlineData("r+p1", "", "Match Fail,for click block")]
    [InlineData("r", "busy", "Match Fail,PlayingMode:Wait,matching:True")]
    [InlineData("r", "empty", "Match Fail,Slot CurrentContent is null")]
    public void A_refused_tap_says_why(string cell, string state, string reason)
    {
        using var game = new BoardGame(() => Sketches.Make($"{cell} r . .|. . . .|. . . .|. . . ."));
        var first = Slot.all[new int2(0, 3)];
        BoardGame.Rule.matching = state == "busy";
        first.chip = state == "empty" ? null : first.chip;

        BoardGame.Rule.Tap(first);
        Assert.EndsWith("LR:" + reason, game.Game.Host.Lines[^1], StringComparison.Ordinal);
    }
#endif

    /// <summary>Whatever is at work on the board is torn out of it, so many seconds after the tap.</summary>
    [Theory]
    [InlineData("-.... ..... ..... .....")]
    [InlineData("*.... ..... ..... .....")]
    [InlineData("@.... ...R. .R... .....")]
    [InlineData("@*... ...R. .R... .....")]
    [InlineData("**... ..... ..... .....")]
    [InlineData("@@... ..... ..... .....")]
    [InlineData("RRRRR ..... ..... .....")]
    public void A_piece_that_is_lost_in_its_middle_leaves_a_board_that_can_be_played(string board)
    {
        foreach (double time in (double[])[.05, .2, .5, 1, 2.2])
        {
            using var game = new BoardGame(() => Designs.Draw(board));
            BoardGame.Rule.Tap(Slot.all[new int2(0, 3)]);
            game.Game.Run(time);
            ISlotContent.gravityLockers.ToList().ForEach(static locker => locker.Kill());
            game.Settle();
            Slot.all[new int2(2, 0)].Repaint(ItemColor.Purple);
            Slot.all[new int2(3, 0)].Repaint(ItemColor.Purple);
            BoardGame.Rule.Tap(Slot.all[new int2(2, 0)]);
            Assert.Equal(2, BoardGame.Rule.UsedMoves);
        }
    }
}
