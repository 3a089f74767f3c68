using System.Collections.Immutable;
using Ostrel.Routines;
using Velmora.Board.Cells;
using Velmora.Board.Play;
using Velmora.ClientCore.Geometry;
using Velmora.ClientCore.Utilities;

namespace Velmora.Pieces.Specials;

/// <summary>Sweeps lines of the board, a cell further each moment.</summary>
public abstract class CrossGrayBomb : SpecialPiece
{
    private const float LastWait = .1f;

    public override int BonusCoins => 1;

    protected virtual float TimeAStep => .02f;

    /// <summary>Where the lines run.</summary>
    protected virtual ImmutableArray<Side> Sides => Utils.straightSides;

    public override List<Slot> GetExplodeScope() => [slot!, .. Sweep.GetScope(slot!.position, Sides)];

    public override IEnumerator<Wait> Destroying()
    {
        Project.onSpecialWorks.Call(this);
        Vanish();
        var path = GetExplodeScope();
        Slot.occupy(path);
        try
        {
            var sweep = new Sweep(slot!.position, Sides);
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
