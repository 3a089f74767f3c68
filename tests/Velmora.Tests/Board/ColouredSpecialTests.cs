using Autopilot;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Play;
using Velmora.Board.Traits;
using Velmora.ClientCore.Geometry;
using Velmora.Pieces.Specials;

namespace Velmora.Tests.Board;

public class ColouredSpecialTests
{
    /// <summary>What stands in the middle row of a board with a red tile in two corners, the tapped column, and the pieces that go.</summary>
    [Theory]
    [InlineData(". . Lr . .", 2, "..x.. ..x.. xxxxx ..x.. ..x..")]
    [InlineData(". . Dr . .", 2, "..... .xxx. .xxx. .xxx. .....")]
    [InlineData(". . Ar . .", 2, "x.... ..... ..x.. ..... ....x")]

    // Set off by a rocket.
    [InlineData("H . Dr . .", 0, "..... .xxx. xxxxx .xxx. .....")]
    [InlineData("H . Ar . .", 0, "x.... ..... xxxxx ..... ....x")]
    public void A_coloured_special_piece_clears(string row, int tap, string gone)
    {
        using var game = new BoardGame(() => Sketches.Make($"r . . . .|. . . . .|{row}|. . . . .|. . . . r"));
        Assert.Equal(gone, Tap(game, tap));
    }

    /// <summary>A template says where the lines run, and how wide they are.</summary>
    [Fact]
    public void A_line_can_be_slanting_and_wide()
    {
        using var game = new BoardGame(static () => Sketches.Make(". . . . .|. . . . .|. . Lr . .|. . . . .|. . . . ."));
        var rocket = ILiveContent.GetAll<CrossBomb>().Single();
        rocket.top = rocket.right = rocket.bottom = rocket.left = false;
        (rocket.topRight, rocket.offset) = (true, 1);
        string scope = Draw([.. rocket.GetExplodeScope().Select(static cell => cell.position)]);
        Assert.Equal("..x.x ...x. ..x.x ..... .....", scope);
        Assert.Equal(scope, Tap(game, 2));
    }

    /// <summary>The lowest row below a red ball, and the layers that are left of what it holds. Only the second blow is felt beside its cells.</summary>
    [Theory]
    [InlineData(". . r~3 . .", "Glass", 1)]
    [InlineData(". . r+r3 . .", "LockBlock", 1)]
    [InlineData(". r #4 . .", "Box", 3)]
    [InlineData(". . $r3 . .", "ColorBox", 3)]
    [InlineData(". . Er . .", "Egg", 1)]
    public void A_ball_hits_what_has_its_colour_twice_but_never_boxes_and_eggs(string row, string name, int left)
    {
        using var game = new BoardGame(() => Sketches.Make($". . . . .|. . Ar . .|. . . . .|{row}"));
        BoardGame.Rule.Tap(Slot.all[new int2(2, 2)]);
        game.Settle();
        Assert.Equal(left, ILiveContent.GetAll<ISlotContent>(content => content.Node.Name == name).Cast<ILayered>().Single().layer);
    }

    /// <returns>What goes when a cell of the middle row is tapped.</returns>
    private static string Tap(BoardGame game, int column)
    {
        var hit = new HashSet<int2>();
        Project.onSlotContentPrepareToDestroy.Add(piece => hit.Add(piece.slot!.position));
        BoardGame.Rule.Tap(Slot.all[new int2(column, 2)]);
        game.Settle();
        return Draw(hit);
    }

    private static string Draw(HashSet<int2> cells) =>
        string.Join(' ', Enumerable.Range(0, 5).Select(y => string.Concat(Enumerable.Range(0, 5).Select(x => cells.Contains(new int2(x, 4 - y)) ? 'x' : '.'))));
}
