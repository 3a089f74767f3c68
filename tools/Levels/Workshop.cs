using Velmora.Board.Colours;
using Velmora.Board.Designs;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Kit;

namespace Levels;

/// <summary>Makes levels out of sketches, with the elements of the content.</summary>
internal sealed class Workshop(string content)
{
    private static readonly string[] ColourNames = ["red", "green", "blue", "yellow", "purple", "orange"];

    private readonly string _tables = Path.Combine(content, "ResCommon/Export/configs");
    private readonly string _levels = Directory.CreateDirectory(Path.Combine(content, "Match3Submodule/Export/levels/Release")).FullName;

    private readonly Dictionary<string, TableMatchElement> _elements = TableManager.DeSerialize<TableMatchElement>(
        File.ReadAllText(Path.Combine(content, "ResCommon/Export/configs/matchelement.json"))).ToDictionary(element => element.prefabName);

    public bool CanMake(Sketch sketch) => sketch.Pieces.All(piece => piece.Sign == Sign.Exit || Sign.All.ContainsKey(piece.Sign));

    public void Make(Sketch sketch)
    {
        var design = new LevelDesign
        {
            ID = sketch.Number,
            movesCount = sketch.Moves,
            colorCount = sketch.Colours,
            width = sketch.Rows[0].Length,
            height = sketch.Rows.Length,
            DropHeight = sketch.Drops.Values.Select(pieces => pieces.Count).DefaultIfEmpty().Max(),
        };
        design.generatorGroups.Add(new GeneratorGroup(design));
        design.slots.AddRange(design.area.GetPoints().Where(cell => Find(sketch, cell) != null).Select(cell => MakeSlot(sketch, cell)));
        design.dropSlots.AddRange(sketch.Drops.SelectMany(column => column.Value.Select((piece, y) =>
            new SlotSettings(column.Key, y) { content = { MakePiece(piece) } })));
        design.goals.AddRange(MakeGoals(sketch));
        if (DesignCheck.FindFaults(design) is { Count: > 0 } faults)
        {
            throw new FormatException($"Level {sketch.Number}: {string.Join("; ", faults)}");
        }

        File.WriteAllText(Path.Combine(_levels, design + ".json"), design.combineJsonData());
    }

    /// <summary>As long as sketches are left out, the others take their places in turn.</summary>
    public void WriteTable(List<Sketch> sketches, List<Sketch> made) => File.WriteAllText(
        Path.Combine(_tables, "levelinfo.json"),
        $"[\n{string.Join(",\n", sketches.Select((sketch, i) => $$"""{"id": {{i + 1}}, "fileId": {{made[i % made.Count].Number}}, "difficulty": {{sketch.Difficulty}}}"""))}\n]\n");

    private static List<SketchedPiece>? Find(Sketch sketch, int2 cell) => sketch.Rows[^(cell.y + 1)][cell.x];

    private SlotSettings MakeSlot(Sketch sketch, int2 cell)
    {
        var slot = new SlotSettings(cell);
        var pieces = Find(sketch, cell)!;
        bool isTop = !Enumerable.Range(cell.y + 1, sketch.Rows.Length - cell.y - 1).Any(y => Find(sketch, new int2(cell.x, y)) != null);
        if (isTop && !pieces.Exists(piece => piece.Sign == Sign.Exit))
        {
            slot.content.Add(new SlotContent(_elements["Generator"]) { ["generatorGroupsIndex"] = { Int = 0 } });
        }

        foreach (var piece in pieces.Where(piece => piece.Sign != Sign.Exit))
        {
            var made = MakePiece(piece);
            if (piece.Sign == Sign.Entry)
            {
                made["target"].Coordinate = FindExit(sketch, piece.Number);
            }

            slot.content.Add(made);
        }

        return slot;
    }

    private static int2 FindExit(Sketch sketch, int number)
    {
        for (int row = 0; row < sketch.Rows.Length; row++)
        {
            int x = Array.FindIndex(sketch.Rows[row], pieces => pieces?.Exists(piece => piece.Sign == Sign.Exit && piece.Number == number) == true);
            if (x >= 0)
            {
                return new int2(x, sketch.Rows.Length - 1 - row);
            }
        }

        throw new FormatException($"Level {sketch.Number}: teleport {number} has no exit");
    }

    private SlotContent MakePiece(SketchedPiece piece)
    {
        var sign = Sign.All[piece.Sign];
        var made = new SlotContent(_elements[sign.Piece]);
        if (sign.IsColoured)
        {
            made["color"].ItemColor = piece.Colours == "" ? ItemColor.Unknown : (ItemColor)SketchedPiece.AllColours.IndexOf(piece.Colours[0]);
        }

        if (sign.Direction is { } direction)
        {
            made["direction"].Direction = direction;
        }

        return made;
    }

    /// <summary>All colours are one goal.</summary>
    private IEnumerable<LevelGoalInfo> MakeGoals(Sketch sketch)
    {
        var colours = sketch.Goals.Where(goal => ColourNames.Contains(goal.What)).ToList();
        if (colours.Count > 0)
        {
            var goal = MakeGoal("SimpleChip", colours.Count);
            goal["targetColorCount"].Int = colours.Count;
            for (int i = 0; i < colours.Count; i++)
            {
                var wanted = goal[$"count_{i}"];
                wanted.ItemColor = (ItemColor)Array.IndexOf(ColourNames, colours[i].What);
                wanted.Int = int.Parse(colours[i].Count);
            }

            yield return goal;
        }

        foreach (var (what, count) in sketch.Goals.Except(colours))
        {
            yield return MakeGoal(what, count == "all" ? sketch.Pieces.Count(piece => Sign.All[piece.Sign].Piece == what) : int.Parse(count));
        }
    }

    private LevelGoalInfo MakeGoal(string piece, int count) =>
        new() { prefabName = _elements[piece].goalEditor, goalId = _elements[piece].id, ["count"] = { Int = count } };
}
