using Ostrel.Drawing;
using Velmora.Board.Cells;
using Velmora.Board.Designs;
using Velmora.Board.Effects;
using Velmora.Board.Traits;

namespace Velmora.Board.Contents;

/// <summary>A fixed piece that stands in place of its cell's chip.</summary>
public abstract class IBlock : ISlotContent
{
    /// <summary>Whether the cell may keep a chip under it.</summary>
    public virtual bool CanItContainChip() => false;

    /// <summary>A large one brings a floor, which belongs to the ground.</summary>
    public override void Setup(Slot slot, SlotContent? content)
    {
        base.Setup(slot, content);
        if (this is IBigSize)
        {
            Node.Get<SpriteVisual>("Floor").Order = BoardOrders.Marks;
        }
    }
}
