using System.Numerics;
using Ostrel.Animation;
using Ostrel.Effects;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Velmora.Board.Contents;

namespace Velmora.Board.Effects;

/// <summary>The juice of a cleared tile, on its way to whatever drinks it.</summary>
internal static class Draught
{
    /// <summary>The way bends to the left and down first, by so many world units.</summary>
    private const float LeastBend = .5f;
    private const float MostBend = 1;

    /// <param name="tile">Still in its place.</param>
    /// <param name="drinker">Where it flies to.</param>
    /// <param name="seconds">Until it arrives. It leaves when the tile is seen to burst.</param>
    public static void Fly(ISlotContent tile, ISlotContent drinker, float seconds)
    {
        if (EffectManager.main == null)
        {
            return;
        }

        var drop = new Scenode("Draught", EffectManager.main.Node);
        var start = drop.Transform.Position = tile.Transform.Position;
        EffectManager.Show(EffectRows.HydrantDrinks, new Cue(drop, EffectManager.GetLook(tile)) { Delay = tile.blowDelay });
        var bend = start - new Vector3(Dice.Range(LeastBend, MostBend), Dice.Range(LeastBend, MostBend), 0);
        drop.Transform.FlyAlong([bend, drinker.Transform.Position], seconds - tile.blowDelay, Eases.In).After(tile.blowDelay).Then(drop.Destroy);
    }
}
