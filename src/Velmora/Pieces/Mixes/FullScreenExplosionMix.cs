using Ostrel.Routines;
using Velmora.Board.Cells;
using Velmora.Board.Contents;

namespace Velmora.Pieces.Mixes;

/// <summary>Two colour bombs: the board goes, ring by ring, as far as no gap in it stops them.</summary>
public sealed class FullScreenExplosionMix : IChipMix
{
    private const float TimeARing = .1f;
    private const float EndTime = .5f;

    protected override IEnumerator<Wait> Destroying()
    {
        var rings = Slot.allActive.Values.ToLookup(GetRing);
        for (int distance = 1; rings.Contains(distance); distance++)
        {
            foreach (var cell in rings[distance])
            {
                cell.HitAndScore(HitReason.BombExplosion, this);
            }

            yield return Wait.Seconds(TimeARing);
        }

        yield return Wait.Seconds(EndTime);
    }

    /// <summary>Rings are octagons; the cell in the middle belongs to none.</summary>
    private int GetRing(Slot cell) => (cell.position.FourSideDistanceTo(position) + cell.position.EightSideDistanceTo(position)) / 2;
}
