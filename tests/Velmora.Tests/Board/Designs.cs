using Velmora.Board.Colours;
using Velmora.Board.Designs;
using Velmora.ClientCore.Kit;

namespace Velmora.Tests.Board;

/// <summary>Small level designs.</summary>
internal static class Designs
{
    /// <summary>A full rectangle of tiles that asks for red ones.</summary>
    public static LevelDesign Create(int width = 6, int height = 6, int colours = 4, int moves = 20, int wanted = 20)
    {
        var design = new LevelDesign { number = 1, width = width, height = height, colorCount = colours, movesCount = moves };
        design.generatorGroups.Add(new GeneratorGroup(design));
        foreach (var cell in new area(int2.zero, new int2(width, height)).GetPoints())
        {
            var slot = new SlotSettings(cell);
            if (cell.y == height - 1)
            {
                slot.content.Add(new SlotContent(1, "Generator", SlotContent.Type.Modifier));
            }

            slot.content.Add(CreateTile(ItemColor.Unknown));
            design.slots.Add(slot);
        }

        var goal = new LevelGoalInfo { prefabName = "ColorCollectionGoal", goalId = 21 };
        goal["targetColorCount"].Int = 1;
        goal["count_0"].ItemColor = ItemColor.Red;
        goal["count_0"].Int = wanted;
        design.goals.Add(goal);
        return design;
    }

    /// <summary>The same with given tiles: a letter for each, rows from the top, '.' for a hole.</summary>
    public static LevelDesign Create(params string[] rows)
    {
        var design = Create(rows[0].Length, rows.Length, colours: 6);
        foreach (var slot in design.slots.ToArray())
        {
            char letter = rows[rows.Length - 1 - slot.position.y][slot.position.x];
            if (letter == '.')
            {
                design.slots.Remove(slot);
                continue;
            }

            slot.chip = CreateTile((ItemColor)"RGBYPO".IndexOf(letter, StringComparison.Ordinal));
        }

        return design;
    }

    private static SlotContent CreateTile(ItemColor color)
    {
        var tile = new SlotContent(ElementCode.SimpleChip, "SimpleChip", SlotContent.Type.Chip);
        tile["color"].ItemColor = color;
        return tile;
    }
}
