using System.Globalization;
using Ostrel.Drawing;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.Board.Effects;
using Velmora.Board.Traits;

namespace Velmora.Pieces.Blockers;

/// <summary>A stone that falls like a tile. Each piece that a tap clears beside it cracks it a little more; a blow breaks it at once.</summary>
public sealed class StoneChip : IChip, IDestroyable, INeedToBeSetup, IWitness
{
    /// <summary>How many more clears beside it only crack it.</summary>
    private int destroyCount = 1;

    /// <summary>Its cracked looks, from the last one back.</summary>
    public List<Sprite> layerObjects = [];

    public void OnSetupByContentInfo(Slot slot, SlotContent info)
    {
        if (int.TryParse(info["sign"].Text, NumberStyles.None, CultureInfo.InvariantCulture, out int count))
        {
            destroyCount = count;
        }
    }

    /// <summary>Special pieces count, too.</summary>
    public void OnContentDestroyed(ISlotContent content)
    {
        if (!IsTappedBeside(content))
        {
            return;
        }

        if (destroyCount == 0)
        {
            HitCell(content);
            return;
        }

        destroyCount--;
        LoseLayer(EffectRows.StoneCracked, layerObjects, destroyCount + 1);
    }

    public override void OnStartDestroying() => Burst(EffectRows.StoneBroken);
}
