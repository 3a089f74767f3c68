using Ostrel.Drawing;
using Ostrel.Templates;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.Board.Traits;

namespace Velmora.Pieces.Blockers;

/// <summary>A piece that falls and has layers. All that is cleared beside it takes one a move, each blow takes another.</summary>
/// <param name="hitRow">What is seen and heard when a layer goes.</param>
/// <param name="endRow">The same for the last one.</param>
/// <param name="feelsEachTile">Each tile beside it takes a layer, not only the first.</param>
/// <param name="warns">A lost layer is heard only when the next hit will be the last.</param>
public abstract class LayeredChip(int hitRow, int endRow, bool feelsEachTile = false, bool warns = false) : IChip, ILayered, IDestroyable, INeedToBeSetup, IWitness, IRearmed
{
    private bool isStruck;

    /// <summary>Its looks, from the last layer up.</summary>
    public List<Sprite> layerObjects = [];

    [RuntimeOnly]
    public int layer { get; set; } = 1;

    public virtual void OnSetupByContentInfo(Slot slot, SlotContent info)
    {
        layer = Math.Max(1, info["layer"].Int);
        ShowLayer(layerObjects, layer);
    }

    public void OnContentDestroyed(ISlotContent content)
    {
        if (!isStruck && IsClearedBeside(content) && IsFelt(content))
        {
            isStruck = !feelsEachTile;
            HitCell(content);
        }
    }

    public void Rearm() => isStruck = false;

    public virtual void OnChangeLayer(int layer) => LoseLayer(hitRow, layerObjects, layer, warns);

    public override void OnStartDestroying() => Burst(endRow);

    /// <summary>Whether a piece that was cleared beside it counts.</summary>
    protected virtual bool IsFelt(ISlotContent content) => true;
}
