/*
 * Plays small sketched boards with a hydrant and reads how many layers the boxes have left. Each
 * test taps through BoardGame.Rule, lets the board settle and then looks the boxes up in Slot.all
 * by cell. The rows of a sketch run from top to bottom, so (0, 4) is the upper left cell.
 */
using Autopilot;
using Velmora.Board.Cells;
using Velmora.ClientCore.Geometry;
using Velmora.Pieces.Blockers;

namespace Velmora.Tests.Board;

public class HydrantTests
{
    /// <summary>A hydrant, and what the boxes on its lines lose when four reds go far away: left, up behind a hole, up, right.</summary>
    [Theory]
    [InlineData("Wr4LUR", "1 1 1 1")]
    [InlineData("Wr3LUR", "1 1 1 1")]
    [InlineData("Wr0L", "1 0 0 0")]
    [InlineData("Wr1L", "1 0 0 0")]
    [InlineData("Wr3U", "0 1 1 0")]
    [InlineData("Wr3R", "0 0 0 1")]
    [InlineData("Wr3", "0 0 0 0")]
    [InlineData("Wr5LUR", "0 0 0 0")]
    [InlineData("Wp3LUR", "0 0 0 0")]
    public void It_washes_its_lines_when_it_is_full_before_the_move_ends(string hydrant, string lost)
    {
        using var game = new BoardGame(() => Sketches.Make($"r r r . #4 . .|r . . . _ . .|. . . . #4 . .|. #4 . . {hydrant} . #4|. . . . . . ."));
        int2[] boxes = [new(1, 1), new(4, 4), new(4, 2), new(6, 1)];

        BoardGame.Rule.Tap(Slot.all[new int2(0, 4)]);
        game.Settle();

        Assert.Equal(lost, string.Join(' ', boxes.Select(static box => 4 - GetLayers(box))));
    }

    [Fact]
    public void What_it_can_not_hold_does_not_count_for_the_next_time()
    {
        using var game = new BoardGame(() => Sketches.Make("r r r r . . .|. . . . . . .|. . . . . . #4|. . . . . . .|r r . r r . Wr3U"));
        var left = new List<int>();
        foreach (var tap in (int2[])[new(0, 4), new(0, 0), new(3, 0)])
        {
            BoardGame.Rule.Tap(Slot.all[tap]);
            game.Settle();
            left.Add(GetLayers(new int2(6, 2)));
        }

        // Four reds are one more than the 3 of the sketch. Were the spare one kept, the two of the
        // second tap would set the hydrant off again and this would read 3 2 2.
        Assert.Equal([3, 3, 2], left);
    }

    private static int GetLayers(int2 box) => ((Box)Slot.all[box].block!).layer;
}
