using Ostrel.Hosting;
using Velmora.Board.Colours;

namespace Velmora.Board.Designs;

/// <content>The pieces that fall in first.</content>
public sealed partial class LevelDesign
{
    /// <summary>For each column the elements that fall into it before any is drawn, see <see cref="ElementCode"/>.</summary>
    /// <param name="elementContentsDic">Their records, in the same order.</param>
    public Dictionary<int, List<int>> GetDropElementData(out Dictionary<int, List<SlotContent>> elementContentsDic)
    {
        var elements = new Dictionary<int, List<int>>();
        elementContentsDic = [];
        foreach (var column in dropSlots.Where(slot => slot.content.Count > 0).GroupBy(slot => slot.position.x).OrderBy(column => column.Key))
        {
            if (column.Key >= 0 && column.Key < width)
            {
                var pieces = column.OrderBy(slot => slot.position.y).Select(slot => slot.content[0]).ToList();
                elementContentsDic.Add(column.Key, pieces);
                elements.Add(column.Key, pieces.ConvertAll(GetElement));
            }
        }

        return elements;
    }

    private int GetElement(SlotContent piece)
    {
        if (piece.elementId != ElementCode.SimpleChip)
        {
            return piece.elementId;
        }

        var colour = piece["color"].ItemColor;
        return ElementCode.Create(piece.elementId, colour == ItemColor.Unknown ? (ItemColor)Dice.Range(0, colorCount) : colour);
    }
}
