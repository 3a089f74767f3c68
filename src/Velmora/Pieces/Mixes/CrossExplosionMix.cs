using Ostrel.Routines;
using Velmora.Board.Cells;
using Velmora.ClientCore.Kit;
using Velmora.Pieces.Specials;

namespace Velmora.Pieces.Mixes;

/// <summary>A rocket with another rocket or a bomb: lines run outwards from the tapped cell, one cell wide or three.</summary>
public sealed class CrossExplosionMix : IChipMix
{
    private const float TimeAStep = .06f;
    private const float EndTime = .5f;
    private const float RestTime = .2f;

    /// <summary>How many lines are swept on each side of a line besides itself.</summary>
    public int offset;

    protected override IEnumerator<Wait> Destroying()
    {
        Slot.forceOccupy(nameof(CrossExplosionMix), Slot.allActive.Values);
        try
        {
            var sweep = new Sweep(position, Utils.straightSides, offset);
            for (int step = 0; !sweep.IsOver; step++)
            {
                sweep.Hit(step, this);
                yield return Wait.Seconds(TimeAStep);
            }

            yield return Wait.Seconds(EndTime);
        }
        finally
        {
            Slot.release(nameof(CrossExplosionMix));
        }

        yield return Wait.Seconds(RestTime);
    }
}
