/*
 * Checks how a crate of six soda bottles is emptied, first by groups beside it, then by booster
 * hits. A hook notes the picture of each bottle as it opens, and the goal of 6 is met with the
 * last one.
 */
using Autopilot;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Play;
using Velmora.ClientCore.Geometry;
using Velmora.Level.Session;
using Velmora.Pieces.Blockers;

namespace Velmora.Tests.Board;

public class SodaTests
{
    [Fact]
    public void Groups_open_the_bottle_of_their_colour_and_blows_any_that_is_left()
    {
        using var game = new BoardGame(() => Sketches.Make(". . . . . . .|. . . . . . .|r r S & p p .|. . & & . . .|. r r . . . .", "SodaBottle 6"));
        var opened = new List<string>();
        Project.onSlotContentPrepareToDestroy.Add(piece => opened.AddRange(piece is SodaBottle crate ? [crate.CollectedPicture!.Name] : []));

        // The last group finds no bottle of its colour.
        foreach (var tap in (int2[])[new(0, 2), new(4, 2), new(1, 0)])
        {
            BoardGame.Rule.Tap(Slot.all[tap]);
            game.Settle();
        }

        Assert.Equal(["soda-red", "soda-purple"], opened);
        // Two bottles are open, so four rounds must open the other four. All four cells of the
        // crate are hit from the same source cell, which counts as one blow; the next round needs
        // another source.
        for (int source = 0; source < 4; source++)
        {
            Assert.False(SessionInfo.current.IsCompleteTarget());
            foreach (var cell in (int2[])[new(2, 2), new(3, 2), new(2, 1), new(3, 1)])
            {
                Slot.all[cell].HitAndScore(HitReason.Booster, Slot.all[new int2(source, 0)]);
            }
        }

        Assert.True(SessionInfo.current.IsCompleteTarget());
        // Sorted, because the order in which boosters open the bottles is not part of the check.
        Assert.Equal(["soda-blue", "soda-green", "soda-orange", "soda-purple", "soda-red", "soda-yellow"], opened.Order(StringComparer.Ordinal));
        // The emptied crate must give its cells back, and new tiles must come to rest in them.
        game.Game.RunUntil(static () => Slot.all.Values.All(static cell => cell.Colonizer is null && cell.chip is { falling: false }), atMost: 3);
    }
}
