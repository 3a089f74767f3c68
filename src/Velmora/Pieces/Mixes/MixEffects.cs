using Ostrel.Effects;
using Velmora.Board.Cells;
using Velmora.Pieces.Effects;

namespace Velmora.Pieces.Mixes;

/// <summary>What is seen and heard when two special pieces have met.</summary>
internal static class MixEffects
{
    /// <returns>Seconds until the blow falls.</returns>
    public static float Play(string mixName, Slot slot)
    {
        var (row, wait) = mixName switch
        {
            "BigExplosionMix" => (EffectRows.BombAndBomb, 2.08f),
            "CrossExplosionMix" => (EffectRows.RocketAndRocket, .1f),
            "CrossBigExplosionMix" => (EffectRows.BombAndRocket, 1.3f),
            "FullScreenExplosionMix" => (EffectRows.ColourAndColour, 1.94f),
            _ => (0, 0),
        };
        if (row != 0)
        {
            EffectManager.ShowAndPlay(row, new Cue(slot.Node));
        }

        return wait;
    }
}
