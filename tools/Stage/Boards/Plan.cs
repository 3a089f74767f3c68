/*
 * Lays designer marks over the running board. Frame waits for a board that is being played and
 * draws once for its scene folder; Draw then walks the design's slots, hands the signs to AddSign
 * and collects the entry cells for one common border mesh. The marks hang below the field's own
 * node, so they share its coordinates.
 */
using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.Board.Designs;
using Velmora.Board.Designs.Editor;
using Velmora.Board.Effects;
using Velmora.Board.Play;
using Velmora.Board.View;
using Velmora.ClientCore.Geometry;
using Velmora.ClientCore.SceneHelpers;

namespace Stage.Boards;

/// <summary>Draws over a board what its designer has laid into it: the signs of the cells, and a bar at each edge through which pieces come in.</summary>
internal sealed class Plan : IFrameModule
{
    /// <summary>Of a sign, in canvas units.</summary>
    private const float Side = 30;

    /// <summary>
    /// Gathered once; each tag's Condition decides later, slot by slot, whether its sign is drawn.
    /// </summary>
    private readonly List<SlotTagRendererAttribute> _tags = SlotTagRendererAttribute.Extract();
    /// <summary>
    /// The folder drawn on last. A new board brings another folder, and only that difference
    /// triggers a new drawing; without it signs would pile up each frame.
    /// </summary>
    private Scenode? _field;

    public int Order => 1;

    public void Frame()
    {
        if (FieldAssistant.main.Alive()?.sceneFolder is { } field && !ReferenceEquals(field, _field) && BoardState.current.isPlaying)
        {
            _field = field;
            Draw(BoardState.current.design, new Scenode("Plan", field));
        }
    }

    private void Draw(LevelDesign design, Scenode plan)
    {
        var entries = new List<int2>();
        foreach (var slot in design.slots)
        {
            if (slot.HasContent("Generator"))
            {
                // An entry is given as the cell one step up from the slot, so that the bar lies on
                // the edge between the two.
                entries.Add(slot.position + int2.up);
            }

            if (slot.GetSlotContent(nameof(Teleport)) is { } teleport)
            {
                // Pieces come out at the teleport's target, so the bar belongs there and not at
                // the slot that holds the teleport.
                entries.Add(teleport["target"].Coordinate + int2.up);
            }

            // Counts only the tags that apply, so the signs stand side by side without gaps.
            int count = 0;
            foreach (var tag in _tags.Where(tag => tag.Condition(slot)))
            {
                AddSign(plan, tag, FieldAssistant.GetPlace(slot.position), count++);
            }
        }

        var borders = new Scenode("Entries", plan).Add<BorderRenderer>();
        borders.sorting = new SortingLayerAndOrder(0, BoardOrders.Front);
        borders.hBorderScale = new Vector2(1, .08f);
        borders.cornerScale = new Vector2(.08f);
        borders.Rebuild([], entries);
        borders.Node.Get<MeshVisual>().Colour = Colour.Parse("#3BE05A");
    }

    /// <summary>From the left upper corner of the cell to the right.</summary>
    private static void AddSign(Scenode plan, SlotTagRendererAttribute tag, Vector3 middle, int number)
    {
        // Turns canvas units into world units, in which the places of the slots are given.
        float unit = 1 / UiCanvas.UnitsAWorldUnit;
        // From the middle of the cell to the middle of a sign in its corner: half a cell less half
        // a sign.
        float corner = Project.main.slot_offset / 2 - Side / 2 * unit;
        var plate = new Scenode("Sign", plan).Add<Image>();
        (plate.Colour, plate.Order) = (tag.GetBackgroundColor(), BoardOrders.Front);
        var label = new Scenode("Symbol", plan).Add<Label>();
        (label.Text, label.TextSize, label.Colour, label.Order) = (tag.GetSymbol().ToString(), Side * .8f, tag.GetSymbolColor(), BoardOrders.Front);
        foreach (var part in (ReadOnlySpan<Graphic>)[plate, label])
        {
            part.Rect.SizeDelta = new Vector2(Side);
            part.Transform.LocalScale = new Vector3(unit);
            // Sign 0 sits in the left upper corner; sign 2 lies 2 * 30 = 60 canvas units to the
            // right of it.
            part.Transform.LocalPosition = middle + new Vector3(number * Side * unit - corner, corner, 0);
        }
    }
}
