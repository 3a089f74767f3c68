/*
 * Clears lines of cells that run outwards from the piece. The eight switches and offset describe
 * the lines, and Sweep walks them for both GetExplodeScope and Destroying. Destroying occupies
 * that whole scope first, then hits one step further after each TimeAStep until every line has
 * ended.
 */
using System.Collections.Immutable;
using Ostrel.Routines;
using Velmora.Board.Cells;
using Velmora.Board.Play;
using Velmora.ClientCore.Geometry;

namespace Velmora.Pieces.Specials;

/// <summary>Sweeps lines of the board, a cell further each moment.</summary>
public class CrossGrayBomb : SpecialPiece
{
    private const float LastWait = .1f;

    /// <summary>How many lines are swept on each side of a line besides itself.</summary>
    public int offset;

    /// <summary>Where the lines run.</summary>
    public bool top, topRight, right, bottomRight, bottom, bottomLeft, left, topLeft;

    public override int BonusCoins => 1;

    protected virtual float TimeAStep => .02f;

    /// <summary>
    /// Sweep.Choose looks each switch up by the numeric value of its Side, so this order must match
    /// that enum.
    /// </summary>
    private ImmutableArray<Side> Sides => Sweep.Choose(right, topRight, top, topLeft, left, bottomLeft, bottom, bottomRight);

    public override List<Slot> GetExplodeScope() => [slot!, .. Sweep.GetScope(slot!.position, Sides, offset)];

    public override IEnumerator<Wait> Destroying()
    {
        Project.onSpecialWorks.Call(this);
        Vanish();
        var path = GetExplodeScope();
        Slot.occupy(path);
        try
        {
            var sweep = new Sweep(slot!.position, Sides, offset);
            // Counts from 1, as step 0 would be the bomb's own cell.
            for (int step = 1; !sweep.IsOver; step++)
            {
                yield return Wait.Seconds(TimeAStep);
                sweep.Hit(step, this);
            }

            yield return Wait.Seconds(LastWait);
        }
        finally
        {
            Slot.release(path);
        }
    }
}
