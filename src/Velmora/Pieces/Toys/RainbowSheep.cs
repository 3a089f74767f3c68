/*
 * Takes a blow only if OncePerCause counts its cause, and loses a layer of wool for it. Rearm,
 * called by RearmReaction, forgets the causes so that they count again.
 */
using Ostrel.Drawing;
using Ostrel.Templates;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.Board.Effects;
using Velmora.Board.Traits;

namespace Velmora.Pieces.Toys;

/// <summary>A large sheep with layers of wool. Only blows shear it, each cause once a move.</summary>
public sealed class RainbowSheep : IBlock, ILayered, IDestroyable, INeedToBeSetup, IBigSize, IRearmed
{
    private readonly OncePerCause privBombs = new();

    /// <summary>Its looks, from the last layer up.</summary>
    public List<Sprite> layerObjects = [];

    [RuntimeOnly]
    public int layer { get; set; }

    public void OnSetupByContentInfo(Slot slot, SlotContent info) => OnSetup(slot);

    public void OnSetup(Slot slot)
    {
        // One layer for each picture: three sprites give a sheep that starts at layer 3.
        layer = layerObjects.Count;
        ShowLayer(layerObjects, layer);
    }

    public override void Hit(HitReason reason, ILiveContent? from)
    {
        if (privBombs.Counts(reason, from))
        {
            // The source serves only to tell causes apart and isn't passed on.
            base.Hit(reason, null);
        }
    }

    public void Rearm() => privBombs.Forget();

    public void OnChangeLayer(int layer) => LoseLayer(EffectRows.SheepHit, layerObjects, layer, warns: true);

    public override void OnStartDestroying()
    {
        ShowBlow(EffectRows.SheepLeaves);
        LeapOff();
    }
}
