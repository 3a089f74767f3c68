/*
 * Turns JSON arrays into level parameters and slot extensions, with coordinates read from two
 * plain numbers instead of a nested record. The slot method calls the parameter method for the
 * list inside each slot. Both build their lists at once, in the order of the array, and throw when
 * the element they are given is not an array.
 */
using System.Text.Json;
using Velmora.Board.Colours;
using Velmora.Board.Designs;
using Velmora.ClientCore.Geometry;
using Velmora.Level.Loading;

namespace Velmora.Spare;

/// <summary>Parameters in a form without nested records.</summary>
public static class FlatParameters
{
    extension(LevelsManager)
    {
        public static List<LevelParameter> GetJsonArray2LevelParameter(JsonElement lpJsonArray) =>
        [
            .. lpJsonArray.EnumerateArray().Select(element => new DesignNode(element)).Select(node => new LevelParameter(node.GetText("name"))
            {
                Float = node.GetFloat("Float"),
                ItemColor = (ItemColor)node.GetInt("ItemColor"),
                Coordinate = new int2(node.GetInt("Coordinate_x"), node.GetInt("Coordinate_y")),
                Text = node.GetText("Text"),
            }),
        ];

        // The raw element travels beside its node because the nested array is looked up on it
        // directly. A slot without "parameters" gets an empty list.
        public static List<SlotExtension> GetJsonArray2LevelSlotExtension(JsonElement slotJsonArray) =>
        [
            .. slotJsonArray.EnumerateArray().Select(element => (Node: new DesignNode(element), Element: element)).Select(slot =>
                new SlotExtension(new int2(slot.Node.GetInt("coord_x"), slot.Node.GetInt("coord_y")))
                {
                    parameters = slot.Element.TryGetProperty("parameters", out var parameters) ? LevelsManager.GetJsonArray2LevelParameter(parameters) : [],
                }),
        ];
    }
}
