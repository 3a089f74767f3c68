using Ostrel.Drawing;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.Board.Effects;

namespace Velmora.Pieces.Toys;

/// <summary>A tray round whatever lies in its cell. Toys are collected there.</summary>
public sealed class IngredientHolder : ISlotModifier
{
    public override void Setup(Slot slot, SlotContent? content)
    {
        base.Setup(slot, content);
        Node.Get<SpriteVisual>("Back").Order = BoardOrders.Marks;
        Play("Awake");
    }
}
