/*
 * Checks that a teleport carries tiles from its cell to its target, and that this movement ends.
 * Both tests alter a drawn design before the game starts: they add the teleport's entry to a
 * bottom cell, set its target and take generators away. Then a tap makes a gap that the teleport
 * has to serve.
 */
using Autopilot;
using Velmora.Board.Cells;
using Velmora.Board.Designs;
using Velmora.ClientCore.Geometry;

namespace Velmora.Tests.Board;

public class TeleportTests
{
    [Fact]
    public void It_feeds_a_column_without_a_generator()
    {
        using var board = new BoardGame(() =>
        {
            var design = Designs.Draw("RGBY GRGB RGRR BYBG");
            var entry = new SlotContent(3, "Teleport", SlotContent.Type.Modifier);
            entry["target"].Coordinate = new int2(3, 3);
            design.slots.Find(slot => slot.position == int2.zero)!.content.Add(entry);
            design.slots.Find(slot => slot.position == new int2(3, 3))!.content.RemoveAll(piece => piece.name == "Generator");
            // A column without a generator is no mistake in the design as long as a teleport feeds
            // it.
            Assert.Empty(DesignCheck.FindMistakes(design));
            return design;
        });

        // The tile in the teleport's own cell; it should turn up at (3, 3) after two tiles of
        // column 3 have gone.
        var carried = Slot.all[int2.zero].chip!;
        BoardGame.Rule.Tap(Slot.all[new int2(3, 1)]);
        board.Game.RunUntil(() => carried.slot!.position == new int2(3, 3), atMost: 2);
        board.Game.RunUntil(() => Slot.all.Values.All(cell => cell.chip is { falling: false }), atMost: 2);
        Assert.Empty(board.Game.Host.Errors);
    }

    /// <summary>A column that only feeds itself comes to rest, so that a board without a move can be mended.</summary>
    [Fact]
    public void Nothing_falls_in_a_circle_for_good()
    {
        using var board = new BoardGame(() =>
        {
            var design = Sketches.Make("g b y r|b y g r|g b y g|b y g b|y g b y");
            var entry = new SlotContent(3, "Teleport", SlotContent.Type.Modifier);
            entry["target"].Coordinate = new int2(3, 3);
            design.slots.Find(static slot => slot.position == new int2(3, 0))!.content.Add(entry);
            // With no generator left, the column can't be refilled. The tap takes its two upper
            // tiles, so three tiles share the four cells between target and teleport, and the one
            // gap could travel round forever.
            design.slots.ForEach(static slot => slot.content.RemoveAll(static piece => piece.name == "Generator"));
            return design;
        });
        BoardGame.Rule.Tap(Slot.all[new int2(3, 4)]);
        board.Game.Run(1);
        // Both must hold together: no move is left, and nothing falls any more, which lets the
        // board be mended next.
        Assert.False(BoardGame.Rule.IsThereAnyMoves() || Slot.all.Values.Any(static cell => cell.chip is { falling: true }));
        board.Game.RunUntil(static () => BoardGame.IsWaiting && BoardGame.Rule.IsThereAnyMoves(), atMost: 2);
    }
}
