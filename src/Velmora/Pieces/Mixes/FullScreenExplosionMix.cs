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
        // The cell in the middle has lost its pieces already.
        var rings = Slot.allActive.Values.ToLookup(GetRing);
        for (int ring = 1; rings.Contains(ring); ring++)
        {
            foreach (var cell in rings[ring])
            {
                cell.HitAndScore(HitReason.BombExplosion, this);
            }

            yield return Wait.Seconds(TimeARing);
        }

        yield return Wait.Seconds(EndTime);
    }

    /// <summary>Rings are octagons.</summary>
    private int GetRing(Slot cell) => (cell.position.FourSideDistanceTo(position) + cell.position.EightSideDistanceTo(position)) / 2;
}
