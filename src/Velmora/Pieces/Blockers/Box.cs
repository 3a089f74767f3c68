using Ostrel.Drawing;
using Ostrel.Templates;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.Board.Effects;
using Velmora.Board.Traits;

namespace Velmora.Pieces.Blockers;

/// <summary>A wooden box. All that is cleared beside it takes one layer a move, each blow takes another.</summary>
public sealed class Box : IBlock, ILayered, IDestroyable, INeedToBeSetup, IWitness, IRearmed
{
    private bool alreadySubLayer;

    /// <summary>Its looks, from the last layer up.</summary>
    public List<Sprite> layerObjects = [];

    [RuntimeOnly]
    public int layer { get; set; }

    public void OnSetupByContentInfo(Slot slot, SlotContent info)
    {
        layer = info["layer"].Int;
        ShowLayer(layerObjects, layer);
    }

    public void OnContentDestroyed(ISlotContent content)
    {
        if (!alreadySubLayer && IsClearedBeside(content))
        {
            alreadySubLayer = true;
            HitCell(content);
        }
    }

    public void Rearm() => alreadySubLayer = false;

    public void OnChangeLayer(int layer) => LoseLayer(EffectRows.BoxHit, layerObjects, layer);

    public override void OnStartDestroying() => Burst(EffectRows.BoxBroken);
}
