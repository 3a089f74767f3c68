using Velmora.Board.Colours;
using Velmora.Board.Designs;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Geometry;

namespace Velmora.Tests.Board;

/// <summary>Small level designs.</summary>
internal static class Designs
{
    private static readonly ItemColor[] Quilt = [ItemColor.Green, ItemColor.Blue, ItemColor.Yellow];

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
                slot.content.Add(CreatePiece("Generator"));
            }

            slot.content.Add(CreatePiece("SimpleChip"));
            design.slots.Add(slot);
        }

        var goal = new LevelGoalInfo { prefabName = "ColorCollectionGoal", goalId = 21 };
        goal["targetColorCount"].Int = 1;
        goal["count_0"].ItemColor = ItemColor.Red;
        goal["count_0"].Int = wanted;
        design.goals.Add(goal);
        return design;
    }

    /// <summary>
    /// A board as it is drawn: rows from the top, divided by spaces. A letter is a tile of that colour, '.' one that matches none
    /// beside it, '-' and '|' are rockets, '*' a bomb, '@' a red colour bomb, '_' a hole.
    /// </summary>
    public static LevelDesign Draw(string board)
    {
        string[] rows = board.Split(' ');
        var design = Create(rows[0].Length, rows.Length, colours: 6);
        foreach (var slot in design.slots.ToArray())
        {
            char sign = rows[^(slot.position.y + 1)][slot.position.x];
            if (sign == '_')
            {
                design.slots.Remove(slot);
                continue;
            }

            slot.chip = CreatePiece(sign, slot.position);
        }

        return design;
    }

    /// <summary>What the table of elements holds under that name.</summary>
    public static SlotContent CreatePiece(string name) =>
        new(TableManager.Instance.GetTable<TableMatchElement>().First(element => element.prefabName == name));

    private static SlotContent CreatePiece(char sign, int2 cell)
    {
        var piece = CreatePiece(sign switch
        {
            '-' or '|' => "HorVGrayBomb",
            '*' => "GrayBomb",
            '@' => "DiscoBomb",
            _ => "SimpleChip",
        });
        piece["direction"].Direction = sign == '-' ? 1 : 2;
        piece["color"].ItemColor = sign switch
        {
            '@' => ItemColor.Red,
            '.' => Quilt[(cell.x + 2 * cell.y) % Quilt.Length],
            _ => (ItemColor)Math.Max(0, "RGBYPO".IndexOf(sign, StringComparison.Ordinal)),
        };
        return piece;
    }
}
