/*
 * Counts toys once they have been destroyed, through the inherited Collect, which also sends their
 * pictures to the counter. Subclasses choose which toys count by overriding IsTarget; SetInfo
 * subscribes and OnKill must undo it.
 */
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.Board.Play;
using Velmora.ClientCore.Geometry;
using Velmora.Level.Session;
using Velmora.Pieces.Toys;

namespace Velmora.Level.Goals;

/// <summary>Bring toys down to the holders.</summary>
public class IngredientsGoal : CountingGoal
{
    private const int Below = 10;

    public override void SetInfo(LevelGoalInfo info, SessionInfo session)
    {
        base.SetInfo(info, session);
        Project.onSlotContentDestroyed.Add(OnContentDestroyed);
    }

    public override void OnKill() => Project.onSlotContentDestroyed.Remove(OnContentDestroyed);

    /// <summary>Whatever lies below a toy is in its way.</summary>
    public override int GetAssess(Slot slot)
    {
        // Rows are numbered upwards, so the search climbs from the cell: with a toy at (3, 7), the
        // cells (3, 0) to (3, 6) are each worth 10.
        for (int y = slot.y + 1; y < SessionInfo.current.design.height; y++)
        {
            if (Slot.allActive.TryGetValue(new int2(slot.x, y), out var above) && above.chip is IngredientChip)
            {
                return Below;
            }
        }

        return 0;
    }

    protected virtual bool IsTarget(ISlotContent piece) => piece is IngredientChip and not BigIngredientChip;

    private void OnContentDestroyed(ISlotContent piece)
    {
        if (IsTarget(piece))
        {
            Collect(piece);
        }
    }
}
