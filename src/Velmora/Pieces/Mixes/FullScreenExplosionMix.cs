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
        var cells = Slot.allActive.Values.ToArray();
        int last = cells.Max(GetRing);
        for (int ring = 0; ring <= last; ring++)
        {
            foreach (var cell in cells)
            {
                if (GetRing(cell) == ring)
                {
                    cell.HitAndScore(HitReason.BombExplosion, this);
                }
            }

            yield return Wait.Seconds(TimeARing);
        }

        yield return Wait.Seconds(EndTime);
    }

    /// <summary>Rings are octagons.</summary>
    private int GetRing(Slot cell) => (cell.position.FourSideDistanceTo(position) + cell.position.EightSideDistanceTo(position)) / 2;
}
