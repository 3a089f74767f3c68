/*
 * Fills in the unknown colours of a session's design. Give asks the rule which colours each such
 * cell may have, then picks in two passes that write into the design, so later picks see earlier
 * ones. Settle finally goes over all content and turns colours into those of the level through
 * colorMask. The session's rule must be set beforehand, because both steps ask it.
 */
using Velmora.Board.Colours;
using Velmora.Board.Designs;
using Velmora.ClientCore.Geometry;
using Velmora.ClientCore.Utilities;
using Velmora.Level.Rules;

namespace Velmora.Level.Session;

/// <summary>Gives the pieces of a level their colours, with few groups that are there from the start.</summary>
internal static class FirstColours
{
    public static void Give(SessionInfo session)
    {
        var slots = session.design.slots.ToDictionary(static slot => slot.position);
        ItemColor[] colors = [.. session.colorMask.Keys];
        var candidates = new List<(SlotSettings Slot, ItemColor[] Colors)>();
        foreach (var slot in session.design.slots)
        {
            if (GetColor(slot) == ItemColor.Unknown)
            {
                // No candidate has a colour yet, so only neighbours coloured by the design narrow
                // this choice; null becomes an empty choice.
                candidates.Add((slot, session.rule.ColorGeneration(colors, GetNeighbours(slots, slot), GenerationType.AllUnkonwn) ?? []));
            }
        }

        // One half of the checkerboard chooses first; the other half then sees its colours.
        for (int parity = 1; parity >= 0; parity--)
        {
            foreach (var (slot, choice) in candidates)
            {
                // Cells that share an edge differ in parity: (2,3) gives 5 & 1 = 1 and picks
                // first, (2,4) gives 6 & 1 = 0 and picks second.
                if (((slot.position.x + slot.position.y) & 1) == parity)
                {
                    var type = parity == 1 ? GenerationType.OddSlots : GenerationType.EvenSlots;
                    var pick = session.rule.ColorGeneration(choice, GetNeighbours(slots, slot), type);
                    // Where the rule leaves nothing to pick, a random key of colorMask is taken,
                    // even if it makes a group.
                    slot.current!["color"].ItemColor = choice.Length > 0 && pick is [var color, ..] ? color : colors.GetRandom();
                }
            }
        }

        // This must follow both passes, which compare keys of colorMask; here the keys become its
        // values.
        foreach (var content in session.design.slots.SelectMany(static slot => slot.content))
        {
            Settle(session, content);
        }
    }

    /// <summary>Nothing keeps an unknown colour, or one that the level doesn't have.</summary>
    private static void Settle(SessionInfo session, SlotContent content)
    {
        if (!content.HasParameter("color"))
        {
            return;
        }

        var parameter = content["color"];
        if (parameter.ItemColor.IsUnknown())
        {
            parameter.ItemColor = session.GetRandomColor();
        }
        else if (parameter.ItemColor.IsPhysicalColor() && content.type is SlotContent.Type.Chip or SlotContent.Type.Block)
        {
            // A colour that is no key of the mask turns red.
            parameter.ItemColor = session.colorMask.GetValueOrDefault(parameter.ItemColor, ItemColor.Red);
        }
    }

    private static ItemColor? GetColor(SlotSettings? slot) =>
        slot?.current is { } content && content.HasParameter("color") ? content["color"].ItemColor : null;

    private static Dictionary<Side, ItemColor> GetNeighbours(Dictionary<int2, SlotSettings> slots, SlotSettings slot)
    {
        var colors = new Dictionary<Side, ItemColor>();
        foreach (var side in Utils.allSides)
        {
            // Missing cells and cells without a colour give null and are left out, as are colours
            // that can't be matched.
            if (GetColor(slots.GetValueOrDefault(slot.position + side)) is { } color && color.IsMatchableColor())
            {
                colors[side] = color;
            }
        }

        return colors;
    }
}
