using Ostrel.Routines;
using Velmora.Board.Cells;
using Velmora.Board.Contents;

namespace Velmora.Pieces.Mixes;

/// <summary>Two colour bombs: the whole board goes, ring by ring.</summary>
public sealed class FullScreenExplosionMix : IChipMix
{
    private const float TimeARing = .1f;
    private const float EndTime = .5f;

    protected override IEnumerator<Wait> Destroying()
    {
        foreach (var ring in Slot.allActive.Values.GroupBy(GetRing).OrderBy(static ring => ring.Key))
        {
            foreach (var cell in ring)
            {
                cell.HitAndScore(HitReason.BombExplosion, this);
            }

            yield return Wait.Seconds(TimeARing);
        }

        yield return Wait.Seconds(EndTime);
    }

    /// <summary>Rings are octagons; the cell in the middle goes with the first.</summary>
    private int GetRing(Slot cell) => Math.Max(1, (cell.position.FourSideDistanceTo(position) + cell.position.EightSideDistanceTo(position)) / 2);
}
