using Ostrel.Routines;
using Velmora.Pieces.Specials;

namespace Velmora.Pieces.Mixes;

/// <summary>A rocket with another rocket or a bomb: lines run outwards from the tapped cell, one cell wide or three.</summary>
public sealed class CrossExplosionMix : IChipMix
{
    private const float TimeAStep = .06f;
    private const float EndTime = .5f;

    /// <summary>How many lines are swept on each side of a line besides itself.</summary>
    public int offset;

    /// <summary>Where the lines run.</summary>
    public bool top, topRight, right, bottomRight, bottom, bottomLeft, left, topLeft;

    protected override IEnumerator<Wait> Destroying()
    {
        var sweep = new Sweep(position, Sweep.Choose(right, topRight, top, topLeft, left, bottomLeft, bottom, bottomRight), offset);
        for (int step = 0; !sweep.IsOver; step++)
        {
            sweep.Hit(step, this);
            yield return Wait.Seconds(TimeAStep);
        }

        yield return Wait.Seconds(EndTime);
    }
}
