using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Effects;
using Ostrel.Templates;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.Board.Effects;
using Velmora.Board.Play;
using Velmora.Board.Traits;

namespace Velmora.Pieces.Blockers;

/// <summary>A pile of cans. Each tile that is cleared beside it knocks one off, and so does each blow; every can counts for the goals.</summary>
public sealed class CanTower : IBlock, ILayered, IDestroyable, INeedToBeSetup, IBigSize, IWitness
{
    /// <summary>The cans, from the last one that goes.</summary>
    public SpriteVisual[] layerObjects = [];

    [RuntimeOnly]
    public int layer { get; set; }

    public override Vector3 CollectedPlace => IconRenderer!.Transform.Position;

    public void OnSetupByContentInfo(Slot slot, SlotContent info) => OnSetup(slot);

    public void OnSetup(Slot slot)
    {
        layer = layerObjects.Length;
        IconRenderer = layerObjects[^1];
    }

    public void OnContentDestroyed(ISlotContent content) => HitIfBeside(content);

    public void OnChangeLayer(int layer)
    {
        KnockOff(EffectRows.Can);
        Play("LayerDown");
        Project.onSlotContentPrepareToDestroy.Call(this);
        IconRenderer = layerObjects[layer - 1];
    }

    public override void OnStartDestroying() => KnockOff(EffectRows.LastCan);

    /// <summary>Its icon is always the can that goes next.</summary>
    private void KnockOff(int row)
    {
        EffectManager.ShowAndPlay(row, new Cue(CollectedPlace, EffectManager.GetLook(this)) { Delay = blowDelay });
        IconRenderer!.Node.SetActive(false);
    }
}
