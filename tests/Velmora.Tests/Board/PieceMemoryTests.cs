/*
 * Follows single pieces over several moves and checks the state they carry from one to the next: a
 * shell that opens and closes, an egg that takes a colour, a cube that runs through its list of
 * colours. The stories play a string of moves through Make and put each state into words with
 * Describe. The other tests look at the cube alone: its colour when it has no list, and its order
 * when it is changed in quick succession.
 */
using Autopilot;
using Ostrel.Scenes;
using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.Board.Traits;
using Velmora.ClientCore.Geometry;
using Velmora.Pieces.Blockers;

namespace Velmora.Tests.Board;

public class PieceMemoryTests
{
    /// <summary>
    /// A piece, moves, and what it is after each of them. The moves are a group beside it by its colour, "-" for one elsewhere,
    /// "!" for a booster, "~" for a jet of water.
    /// </summary>
    public static TheoryData<string, string, string> Stories => new()
    {
        { "M3", "rp-!", "2 1 1 gone" },
        { "Q", "rr", "open gone" },
        { "Q", "r-r", "open closed open" },
        { "Q", "!r", "open gone" },
        { "Q", "!!", "open gone" },
        { "Q", "!-", "open closed" },
        { "Q", "~--", "open open closed" },
        { "Q%", "rr", "closed open" },
        { "Q=", "rr", "closed open" },
        { "Q1", "--", "closed closed" },
        { "Q1=", "-", "open" },
        { "E", "prp", "Purple Purple gone" },
        { "E%", "pr", "Unknown Red" },
        { "E=", "pr", "Unknown Red" },
        { "?rpo", "---", "Purple Orange Red" },
        { "?rpo", "-rp", "Purple Orange Red" },
        { "?rpo", "-p", "Purple gone" },
        { "?rpo", "!", "gone" },
        { "?rpo%", "-r", "Red Purple" },
    };

    /// <summary>
    /// Example "?rpo" with "-rp": the cube starts red. The move elsewhere turns it purple, the red
    /// group no longer matches it and only moves it on to orange, and the purple group does the
    /// same, which leads back to red. With "-p" the second group meets a purple cube and removes
    /// it.
    /// </summary>
    [Theory, MemberData(nameof(Stories))]
    public void A_piece_remembers_what_has_happened_to_it(string piece, string moves, string states)
    {
        using var game = new BoardGame(() => Sketches.Make($". . . . .|. . . . .|. . {piece} . .|. . . . .|. . . . Wo9U"));
        // The piece itself is kept and not its cell, because the cell may hold another piece once
        // this one is gone.
        ISlotContent subject = Slot.all[new int2(2, 2)].chip!;
        var seen = new List<string>();
        foreach (char move in moves)
        {
            Make(move);
            game.Settle();
            // A change of colour runs on for a while, so time is given for it to end before the
            // state is read.
            game.Game.Run(.6);
            seen.Add(Describe(subject));
        }

        Assert.Equal(states, string.Join(' ', seen));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_cube_without_a_list_has_a_colour_of_the_level(bool drawsByWeight)
    {
        using var game = new BoardGame(() =>
        {
            var design = Sketches.Make("? . . .|. . . .|. . . .|. . . .");
            var cube = design.slots.SelectMany(static slot => slot.content).Single(static piece => piece.name == "DiscolorElement");
            var course = cube["ActiveRandomDiscolor"].discolorExtension;
            course.activeDiscolorRandom = drawsByWeight;
            // Only the sixth colour has a weight, so a draw from this group can give nothing but
            // orange.
            course.discolorElementOfGroup = new GeneratorGroup { keys = [.. ItemColorUtils.physiscalColors], values = [0, 0, 0, 0, 0, 1] };
            return design;
        });
        var cube = (DiscolorElement)Slot.all[new int2(0, 3)].chip!;
        Assert.NotNull(cube.IconRenderer!.Sprite);
        Assert.True(drawsByWeight ? cube.color == ItemColor.Orange : cube.color.IsPhysicalColor());
    }

    [Fact]
    public void A_cube_leaves_out_no_colour_however_quick_the_moves_are()
    {
        using var game = new BoardGame(() => Sketches.Make("?rpo . . .|. . . .|. . . .|. . . ."));
        var cube = (DiscolorElement)Slot.all[new int2(0, 3)].chip!;
        cube.ElementDiscolor();
        game.Game.Run(.1);
        // The first change is still under way after .1 seconds and the cube still counts as red.
        // The second call completes it at once, so purple is reached before the way to orange
        // begins.
        Assert.Equal(ItemColor.Red, cube.color);
        cube.ElementDiscolor();
        Assert.Equal(ItemColor.Purple, cube.color);
        game.Game.Run(.6);
        Assert.Equal(ItemColor.Orange, cube.color);
    }

    private static void Make(char move)
    {
        if (move is '!' or '~')
        {
            // Only the source tells a jet from a booster: it is the hydrant in the corner or
            // nothing. It matters to the shell, which closes on the next move after "!" but a move
            // later after "~".
            Slot.all[new int2(2, 2)].HitAndScore(HitReason.Booster, move == '~' ? Slot.all[new int2(4, 0)].block : null);
            return;
        }

        int2[] cells = move == '-' ? [new int2(3, 4), new int2(4, 4)] : [new int2(0, 2), new int2(1, 2)];
        foreach (var cell in cells)
        {
            // Painting both cells makes sure that there is a pair to tap, whatever the earlier
            // moves have let fall there.
            Slot.all[cell].Repaint(move == 'p' ? ItemColor.Purple : ItemColor.Red);
        }

        BoardGame.Rule.Tap(Slot.all[cells[0]]);
    }

    /// <summary>
    /// Life is asked first, as a piece that is gone has no state worth reading. The last case
    /// casts, so a new kind of piece that is neither a shell, coloured nor layered needs a case of
    /// its own.
    /// </summary>
    private static string Describe(ISlotContent piece) => !piece.IsAlive() ? "gone" : piece switch
    {
        Shell shell => shell.open ? "open" : "closed",
        IColored colored => colored.color.ToString(),
        _ => $"{((ILayered)piece).layer}",
    };
}
