/*
 * Marks a cell where toys are collected. It only sets up its looks; IngredientChip.HasHolder
 * searches the cell's modifiers for this type, and the toy then destroys itself.
 */
using Ostrel.Drawing;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.Board.Designs.Editor;
using Velmora.Board.Effects;

namespace Velmora.Pieces.Toys;

/// <summary>A tray round whatever lies in its cell. Toys are collected there.</summary>
[SlotTagRenderer('H', ConsoleColor.Black, ConsoleColor.Yellow, 2)]
public sealed class IngredientHolder : ISlotModifier
{
    public static bool IsTagVisible(SlotSettings slot) => slot.HasContent(nameof(IngredientHolder));

    public override void Setup(Slot slot, SlotContent? content)
    {
        base.Setup(slot, content);
        Node.Get<SpriteVisual>("Back").Order = BoardOrders.Marks;
        Play("Awake");
    }

    /// <summary>
    /// Must name the animation that Setup plays.
    /// </summary>
    public override IEnumerable<string> GetAnimationNames() => ["Awake"];
}
