/*
 * Checks how tiles fall: their speed, their way past holes, where new ones appear, the order of
 * listed drops, and that none overtakes another. Most tests clear tiles in the first column and
 * follow what moves above. The last one taps at random over many frames and compares neighbours in
 * each.
 */
using Autopilot;
using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Play;
using Velmora.ClientCore.Geometry;
using Velmora.ClientCore.Utilities;
using Velmora.Level.Taps;

namespace Velmora.Tests.Board;

public class FallTests
{
    /// <summary>A tile falls one cell or four; it is faster at the end, and lands harder.</summary>
    [Theory]
    [InlineData("o . . .|r r . .|. . . .|. . . .|. . . .", 3, .12, "Landing")]
    [InlineData("o . . .|r . . .|r . . .|r . . .|r . . .", 0, .32, "Landing2")]
    public void A_tile_falls_ever_faster(string board, int row, double seconds, string landing)
    {
        using var level = new LevelGame(() => Sketches.Make(board));
        var tile = Slot.all[new int2(0, 4)].chip!;
        level.Press(new int2(0, 3));
        level.Game.RunUntil(() => tile.falling, atMost: 1);
        // Timed from the start of the fall, so the time it takes to clear the tiles below does not
        // count.
        double start = Ostrel.Timing.Clock.Now;
        level.Game.RunUntil(() => !tile.falling, atMost: 1);
        // Four cells take .32 seconds, where an even speed would need 4 × .12 = .48.
        Assert.Equal(seconds, Ostrel.Timing.Clock.Now - start, tolerance: .035);
        Assert.Equal(row, tile.slot!.y);
        Assert.True(tile.animator!.IsPlaying(landing));
    }

    [Fact]
    public void Tiles_fall_past_holes()
    {
        using var game = new BoardGame(() => Sketches.Make("o . . .|_ . . .|_ . . .|r r . ."));
        var tile = Slot.all[new int2(0, 3)].chip!;
        BoardGame.Rule.Tap(Slot.all[int2.zero]);
        game.Settle();
        // From row 3 over the holes in rows 2 and 1 down to row 0.
        Assert.Equal(int2.zero, tile.slot!.position);
    }

    /// <summary>Also into a column that begins further down.</summary>
    [Fact]
    public void New_tiles_come_from_above_the_board()
    {
        using var game = new BoardGame(() => Sketches.Make("_ . . .|_ . . .|r r . .|. . . ."));
        var cell = Slot.all[new int2(0, 1)];
        var former = cell.chip;
        BoardGame.Rule.Tap(cell);
        // Stops at the first frame in which the cell owns a new tile, while that tile is still on
        // its way.
        game.Game.RunUntil(() => cell.chip is { } tile && tile != former, atMost: 1);
        // The top row is 3, so a height of 4 cells is above the board, though the column itself
        // ends at row 1.
        Assert.InRange(cell.chip!.Transform.Position.Y, 4 * Project.main.slot_offset, float.MaxValue);
    }

    [Fact]
    public void What_a_level_lists_for_a_column_falls_first_and_in_order()
    {
        using var game = new BoardGame(() => Sketches.Make("r . . .|r . . .|p . . .|p . r r", "red 999\ndrops 0: o p o"));
        BoardGame.Rule.Tap(Slot.all[new int2(0, 3)]);
        game.Settle();
        // The first tap let orange and purple fall onto the purple pair. Orange keeps the new
        // purple apart from that pair, so this tap clears two tiles and calls down only the third
        // listed drop to row 2.
        BoardGame.Rule.Tap(Slot.all[new int2(0, 0)]);
        game.Settle();
        Assert.Equal([ItemColor.Orange, ItemColor.Purple, ItemColor.Orange], Enumerable.Range(0, 3).Select(static y => Slot.all[new int2(0, y)].color));
    }

    /// <summary>However fast the player taps.</summary>
    [Fact]
    public void No_tile_falls_through_another()
    {
        using var game = new BoardGame(static () => Designs.Create(9, 9, moves: 999, wanted: 999));
        float side = Project.main.slot_offset;
        for (int frame = 0; frame < 3000; frame++)
        {
            if (frame % 9 == 0 && BoardGame.IsWaiting)
            {
                BoardGame.Rule.Tap(MovesFinder.FindMoves().GetRandom()!.GetRandom()!);
            }

            game.Game.Frame();
            foreach (var cell in Slot.all.Values)
            {
                // Tiles being destroyed or moved by something other than falling are left out, and
                // so are upper ones that have not yet entered the board.
                if (cell.chip is { destroying: false, otherMoving: false } low && cell[Side.Top] is { chip: { destroying: false, otherMoving: false } high }
                    && high.Transform.Position.Y < 9 * side)
                {
                    // Tiles at rest are one cell apart. While falling they may close up, but not
                    // below half a cell.
                    Assert.InRange(high.Transform.Position.Y - low.Transform.Position.Y, .5f * side, float.MaxValue);
                }
            }
        }
    }
}
