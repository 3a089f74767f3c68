/*
 * Checks how covers such as ice and bars change what a tap does, what a blast or a clear beside
 * them takes away, and when a held tile may fall. Each test draws a small board, taps through the
 * rule and reads the pieces that are left. Except in the first test, the board settles after each
 * tap before it is judged.
 */
using Autopilot;
using Ostrel.Scenes;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Play;
using Velmora.Board.View;
using Velmora.ClientCore.Geometry;
using Velmora.Level.Session;
using Velmora.Level.Taps;
using Velmora.Pieces.Blockers;

namespace Velmora.Tests.Board;

public class CoverTests
{
    /// <summary>Two tiles of a colour, and which of them can be tapped. The rocket saves the board from being shuffled.</summary>
    [Theory]
    [InlineData("r r", "0 1")]
    [InlineData("r r'1", "1")]
    [InlineData("r'1 r'1", "")]
    [InlineData("r r%", "")]
    [InlineData("r r=", "")]
    [InlineData("r= r=", "")]
    public void Hints_and_the_look_for_moves_know_what_a_tap_does(string pair, string taps)
    {
        // Columns whose tap was counted as a move. They must match what the search for groups
        // foretold.
        var works = new List<int>();
        // Each column gets a fresh board, because a tap that works changes it. With "r r'1" only
        // the tap on column 1 counts.
        for (int x = 0; x < 2; x++)
        {
            using var game = new BoardGame(() => Sketches.Make($"{pair} . H|. . . .|. . . .|. . . ."));
            Assert.Equal(taps, string.Join(' ', Groups.FindAll().SelectMany(Groups.GetTapped).Select(static cell => cell.x)));
            // The rocket is not counted here: in the rows without a tappable tile this is false
            // although the rocket is there.
            Assert.Equal(taps != "", BoardGame.Rule.IsThereAnyMoves());
            BoardGame.Rule.Tap(Slot.all[new int2(x, 3)]);
            if (BoardGame.Rule.UsedMoves == 1)
            {
                works.Add(x);
            }
        }

        Assert.Equal(taps, string.Join(' ', works));
    }

    /// <summary>What is left of the ice in the middle after a tap on the left: group beside it, group round it, special piece beside it, blast.</summary>
    [Theory]
    [InlineData(". . . .|. . . .|r .'2 . .|r . . .", 1)]
    [InlineData(". . . .|r r . .|r .'2 . .|. . . .", 0)]
    [InlineData(". . . .|. . . .|V .'2 . .|. . . .", 2)]
    [InlineData(". . . .|. . . .|H .'2 . .|. . . .", 0)]
    public void An_ice_bubble_thaws_beside_clears_and_goes_with_its_tile(string board, int left)
    {
        using var game = new BoardGame(() => Sketches.Make(board));
        int broken = 0;
        Project.onSlotContentPrepareToDestroy.Add(piece => broken += piece is IceBubble ? 1 : 0);
        BoardGame.Rule.Tap(Slot.all[new int2(0, 1)]);
        game.Settle();
        // The ice starts with 2 layers, and the sum is 0 when none is left. A group beside it
        // takes one, a special piece beside it takes none.
        Assert.Equal(left, ILiveContent.GetAll<IceBubble>().Sum(static ice => ice.layer));
        // Ice that loses its last layer must announce its end once, and ice that survives not at
        // all.
        Assert.Equal(left == 0 ? 1 : 0, broken);
    }

    /// <summary>The first clear beside them breaks the bars, too, the second one what lies below.</summary>
    [Theory]
    [InlineData("O1%", "StoneChip")]
    [InlineData(".'2%", "IceBubble")]
    public void Stone_and_ice_feel_clears_through_bars(string cell, string piece)
    {
        using var game = new BoardGame(() => Sketches.Make($". . . . .|. . . . .|r r {cell} p p|. . . . ."));
        var subject = ILiveContent.GetAll<ISlotContent>(content => content.Node.Name == piece).Single();
        // Red goes on the left, then purple on the right, so the piece in column 2 feels one clear
        // from each side. It must outlive the first and be gone after the second.
        foreach (int x in (int[])[0, 4])
        {
            Assert.True(subject.IsAlive());
            BoardGame.Rule.Tap(Slot.all[new int2(x, 1)]);
            game.Settle();
        }

        Assert.False(subject.IsAlive());
    }

    [Fact]
    public void Ice_holds_its_tile_and_saves_it_from_a_blast()
    {
        using var game = new BoardGame(() => Sketches.Make("H .= . .|. X . .|. . . .|. . . ."));
        var tile = Slot.all[new int2(1, 3)].chip!;
        Assert.Equal([tile.slot!.position], GetShownIce());
        // Clears the block below the tile, so that only the ice can keep it from falling.
        Slot.all[new int2(1, 2)].HitAndScore();
        SessionInfo.current.beginGravity = true;
        game.Settle();
        // The cell below is free now, but the tile stays in row 3.
        Assert.Equal(3, tile.slot!.y);
        BoardGame.Rule.Tap(Slot.all[new int2(0, 3)]);
        game.Settle();
        // The rocket's blast took the ice and spared the tile, which then fell one row.
        Assert.Equal(2, tile.slot!.y);
        Assert.Empty(GetShownIce());
    }

    /// <summary>
    /// Reads what the renderer draws, not what the slots hold. Single throws unless there is
    /// exactly one such field.
    /// </summary>
    private static List<int2> GetShownIce() => FieldAssistant.main.sceneFolder!.GetAll<SlotRenderer>().Single(static field => field.Node.Name == "IceField").slots;
}
