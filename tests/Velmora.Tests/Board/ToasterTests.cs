/*
 * Checks that a toaster gives one slice for a goal of one and none for a second group beside it;
 * the goal of 99 red tiles keeps the level going.
 */
using Autopilot;
using Velmora.Board.Cells;
using Velmora.Board.Play;
using Velmora.ClientCore.Geometry;
using Velmora.Pieces.Blockers;

namespace Velmora.Tests.Board;

public class ToasterTests
{
    [Fact]
    public void A_toaster_rests_when_its_goal_is_met()
    {
        using var game = new BoardGame(() => Sketches.Make(". . r r .|. . T . .|. . o o .|. . . . .", "TriggerChip 1, red 99"));
        int slices = 0;
        Project.onSlotContentPrepareToDestroy.Add(piece => slices += piece is TriggerChip ? 1 : 0);
        foreach (int y in (int[])[3, 1])
        {
            BoardGame.Rule.Tap(Slot.all[new int2(3, y)]);
            game.Settle();
            Assert.Equal(1, slices);
        }
    }
}
