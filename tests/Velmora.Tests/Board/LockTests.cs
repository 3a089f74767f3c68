using Autopilot;
using Velmora.Board.Cells;
using Velmora.Board.Traits;
using Velmora.ClientCore.Geometry;
using Velmora.Level.Session;

namespace Velmora.Tests.Board;

public class LockTests
{
    /// <summary>A row, the tapped cell, and what it holds afterwards: the count of a lock, the same piece, a new one (x) or a special one (!).</summary>
    public static TheoryData<string, int, string> Taps => new()
    {
        { "r p+r2 . r .", 0, "x1..." },
        { "r p+r2 r . .", 0, "x1x.." },
        { "r p+r1 . . .", 0, "x...." },
        { "r Ab+r2 r . .", 0, "x1x.." },

        // Neither what it holds nor the lock itself can be tapped.
        { "p p+r2 . . .", 0, ".2..." },
        { "p+r2 r . . .", 0, "2...." },
        { "r r @2+p2 . .", 0, "xx2.." },

        // It is no part of what a large group becomes.
        { "r r+r3 r r r", 4, "x2xxx" },
        { "r r r r r", 4, "xxxx!" },
    };

    [Theory, MemberData(nameof(Taps))]
    public void A_lock_belongs_to_the_groups_of_its_colour(string row, int tap, string left)
    {
        using var game = new BoardGame(() => Sketches.Make($". . . . .|{row}|o o . . .|. . . . ."));
        var cells = Enumerable.Range(0, 5).Select(static x => Slot.all[new int2(x, 2)]).ToList();
        var before = cells.ConvertAll(static cell => cell.chip);

        BoardGame.Rule.Tap(cells[tap]);
        game.Settle();

        Assert.Equal(left, string.Concat(cells.Select((cell, x) => cell.GetCurrentContent() switch
        {
            ILayered over => $"{over.layer}",
            IBomb => "!",
            var piece => piece == before[x] ? "." : "x",
        })));
    }

    [Theory]
    [InlineData(". r .+r1 . .", true)]
    [InlineData(". r r+p1 . .", false)]
    public void A_lock_decides_whether_there_is_a_move(string row, bool isAlive)
    {
        using var game = new BoardGame(() => Sketches.Make($". . . . .|{row}|. . . . .|. . . . ."));
        var moved = SessionInfo.current.design.slots.FindAll(static drawn =>
            drawn.content.Exists(piece => piece.name == "SimpleChip" && piece["color"].ItemColor != Slot.all[drawn.position].chip!.colored!.color));
        Assert.Equal(isAlive, moved.Count == 0);
        Assert.DoesNotContain(moved, static drawn => drawn.position == new int2(2, 2));
        Assert.True(BoardGame.Rule.IsThereAnyMoves());
    }
}
