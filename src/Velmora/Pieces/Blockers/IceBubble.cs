using Ostrel.Drawing;
using Ostrel.Routines;
using Ostrel.Templates;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.Board.Effects;
using Velmora.Board.Traits;

namespace Velmora.Pieces.Blockers;

/// <summary>
/// Ice round a piece, which meanwhile joins no group from beside. Each piece that a tap clears there takes a layer. Blows meet
/// the piece itself, and the ice goes with it.
/// </summary>
public sealed class IceBubble : IChipModifier, ILayered, IDestroyable, INeedToBeSetup, IWitness
{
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
        bool isCovered = ReferenceEquals(content, slotContent);
        if (isCovered || (content is not IBomb && IsTappedBeside(content)))
        {
            layer = isCovered ? 1 : layer;
            blowDelay = content.blowDelay;
            Hit(content.hitReason, content);
        }
    }

    public void OnChangeLayer(int layer) => LoseLayer(EffectRows.IceBubble, layerObjects, layer);

    public override void OnStartDestroying()
    {
        Burst(EffectRows.IceBubbleBroken);
        slotContent!.chipModifier = null;
    }

    /// <summary>By now it is known whether the piece goes, too.</summary>
    public IEnumerator<Wait> Destroying()
    {
        SetFree();
        yield break;
    }
}
