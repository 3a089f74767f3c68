/*
 * Turns the name of a mix into a row of the effect table and a waiting time, starts that effect
 * and, for the four known mixes, a dance of the pieces' pictures above the board. The pictures are
 * read from the pieces, so the call must come before these are taken away.
 */
using Ostrel.Drawing;
using Ostrel.Effects;
using Ostrel.Scenes;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Effects;
using Velmora.Pieces.Specials;

namespace Velmora.Pieces.Mixes;

/// <summary>What is seen and heard when special pieces have met.</summary>
internal static class MixEffects
{
    /// <param name="mixName">What they become.</param>
    /// <param name="slot">Where they have met.</param>
    /// <param name="pieces">They still stand, but not for long.</param>
    /// <returns>Seconds until the blow falls.</returns>
    public static float PlayMixEffect(string mixName, Slot slot, List<ISlotContent> pieces)
    {
        // An unknown name gives row 0 and no wait, so nothing is shown.
        var (row, wait) = mixName switch
        {
            "BigExplosionMix" => (EffectRows.BombAndBomb, 2.08f),
            "CrossExplosionMix" => (EffectRows.RocketAndRocket, .1f),
            "CrossBigExplosionMix" => (EffectRows.BombAndRocket, 1.3f),
            "FullScreenExplosionMix" => (EffectRows.ColourAndColour, 1.94f),
            _ => (0, 0),
        };
        if (row != 0 && EffectManager.main != null)
        {
            EffectManager.ShowAndPlay(row, new Cue(slot.Node));
            Dance(row, slot, pieces, wait);
        }

        // Returned even without an EffectManager, so the blow falls equally late whether or not
        // anything is shown.
        return wait;
    }

    private static void Dance(int row, Slot slot, List<ISlotContent> pieces, float seconds)
    {
        switch (row)
        {
            // If the bomb has no living picture the guard fails and only the dance is left out;
            // the row has already been played.
            case EffectRows.BombAndBomb when GetPicture<GrayBomb>(pieces) is { } bomb:
                MixDance.Swell(slot, bomb, seconds);
                break;
            case EffectRows.RocketAndRocket:
                MixDance.Cross(slot, GetRockets(pieces), seconds);
                break;
            case EffectRows.BombAndRocket when GetPicture<GrayBomb>(pieces) is { } bomb:
                MixDance.Circle(slot, bomb, GetRockets(pieces), seconds);
                break;
            case EffectRows.ColourAndColour when GetPicture<NodeGrayBomb>(pieces) is { } ball:
                MixDance.Whirl(slot, ball, seconds);
                break;
        }
    }

    /// <summary>The horizontal one and the vertical one.</summary>
    private static List<Sprite> GetRockets(List<ISlotContent> pieces) => pieces.OfType<HorVCrossGrayBomb>().First().icons;

    /// <summary>
    /// First throws if no piece of that type is in the list, so the name of the mix must fit its
    /// pieces.
    /// </summary>
    private static Sprite? GetPicture<T>(List<ISlotContent> pieces)
        where T : ISlotContent => pieces.OfType<T>().First().IconRenderer.Alive()?.Sprite;
}
