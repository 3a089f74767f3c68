/*
 * Hits the active cells ring by ring, outwards from the place that Prepare has stored, while the
 * base class holds gravity and the cells until the last wait is over.
 */
using Ostrel.Routines;
using Velmora.Board.Cells;
using Velmora.Board.Contents;

namespace Velmora.Pieces.Mixes;

/// <summary>Two bombs: everything up to three cells away goes.</summary>
public sealed class BigExplosionMix : IChipMix
{
    private const int Reach = 3;
    private const float DelayARing = .02f;
    private const float EndTime = .5f;

    protected override IEnumerator<Wait> Destroying()
    {
        for (int distance = 0; distance <= Reach; distance++)
        {
            // The array fixes the ring before its first hit, so a hit that changes the active
            // cells can't upset the loop.
            foreach (var cell in Slot.allActive.Values.Where(cell => cell.position.EightSideDistanceTo(position) == distance).ToArray())
            {
                cell.HitAndScore(HitReason.BombExplosion, this, distance * DelayARing);
            }

            // Rings 0 and 1 are hit in the same frame, 2 and 3 in the next two.
            if (distance > 0)
            {
                yield return Wait.Frame;
            }
        }

        yield return Wait.Seconds(EndTime);
    }
}
