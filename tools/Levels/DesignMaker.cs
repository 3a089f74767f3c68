/*
 * Builds a LevelDesign from a Sketch: size, cells, drops and goals. Make first rejects unknown
 * signs and large pieces in drops, because the later steps look signs up without asking again;
 * then it fills slots, drop slots and goals, and lastly has DesignCheck look at the whole.
 * Templates are found by prefabName in the element table given to the constructor. A mistake found
 * here ends in a FormatException that names the place in the sketches.
 */
using Velmora.Board.Colours;
using Velmora.Board.Designs;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Geometry;

namespace Levels;

/// <summary>Turns sketches into designs.</summary>
public sealed class DesignMaker(IEnumerable<TableMatchElement> elements)
{
    private const int CansOfATower = 9;

    /// <summary>
    /// The order matters: the index of a name is cast to ItemColor, so "blue" becomes value 2, as
    /// the letter b does in SketchedPiece.
    /// </summary>
    private static readonly string[] ColourNames = ["red", "green", "blue", "yellow", "purple", "orange"];

    private readonly Dictionary<string, TableMatchElement> _elements = elements.ToDictionary(static element => element.prefabName);

    public LevelDesign Make(Sketch sketch)
    {
        if (sketch.Pieces.Select(static piece => piece.Sign).FirstOrDefault(static sign => !IsKnown(sign)) is not '\0' and var unknown)
        {
            throw sketch.Mistake($"there is no sign '{unknown}' in Sign.cs");
        }

        // If no large piece falls, FirstOrDefault gives a default SketchedPiece, whose Sign is
        // '\0'.
        if (sketch.Drops.Values.SelectMany(static pieces => pieces).FirstOrDefault(static piece => Sign.Large.Contains(piece.Sign)).Sign is not '\0' and var large)
        {
            throw sketch.Mistake($"'{large}' covers four cells and can't fall into one column");
        }

        var design = new LevelDesign
        {
            ID = sketch.Number,
            movesCount = sketch.Moves,
            colorCount = sketch.Colours,
            width = sketch.Rows[0].Length,
            height = sketch.Rows.Length,
            DropHeight = sketch.Drops.Values.Select(static pieces => pieces.Count).DefaultIfEmpty().Max(),
        };
        // The generators from MakeSlot point to this group by index 0.
        design.generatorGroups.Add(new GeneratorGroup(design));
        design.slots.AddRange(design.area.GetPoints().Where(cell => Find(sketch, cell) != null).Select(cell => MakeSlot(sketch, cell)));
        // The place of a piece in its list is its height: the first one gets y 0.
        design.dropSlots.AddRange(sketch.Drops.SelectMany(column => column.Value.Select((piece, y) =>
            new SlotSettings(column.Key, y) { content = { MakePiece(piece) } })));
        design.goals.AddRange(MakeGoals(sketch));
        return DesignCheck.FindMistakes(design) is { Count: > 0 } faults
            ? throw sketch.Mistake(string.Join("; ", faults))
            : design;
    }

    private static bool IsKnown(char sign) => sign is Sign.Exit or Sign.Covered || Sign.All.ContainsKey(sign);

    /// <summary>
    /// Rows are drawn from the top but y counts from the bottom: of 9 rows, y 0 is Rows[8] and y 8
    /// is Rows[0].
    /// </summary>
    private static List<SketchedPiece>? Find(Sketch sketch, int2 cell) => sketch.Rows[^(cell.y + 1)][cell.x];

    private SlotSettings MakeSlot(Sketch sketch, int2 cell)
    {
        var slot = new SlotSettings(cell);
        var pieces = Find(sketch, cell)!;
        // Top means that the column has no cell higher up; gaps below don't count. With 9 rows, y
        // 6 looks at 7 and 8.
        bool isTop = !Enumerable.Range(cell.y + 1, sketch.Rows.Length - cell.y - 1).Any(y => Find(sketch, new int2(cell.x, y)) != null);
        if (isTop && !pieces.Exists(static piece => piece.Sign == Sign.Exit))
        {
            slot.content.Add(new SlotContent(GetElement("Generator")) { ["generatorGroupsIndex"] = { Int = 0 } });
        }

        // Exit and Covered have no entry in Sign.All, so MakePiece would throw on them. An exit
        // lives on only as the target of its entry.
        foreach (var piece in pieces.Where(static piece => piece.Sign is not (Sign.Exit or Sign.Covered)))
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
            // Exits pair with entries by number, and the first match from the top left wins.
            int x = Array.FindIndex(sketch.Rows[row], pieces => pieces?.Exists(piece => piece.Sign == Sign.Exit && piece.Number == number) == true);
            if (x >= 0)
            {
                return new int2(x, sketch.Rows.Length - 1 - row);
            }
        }

        throw sketch.Mistake($"teleport {number} has no exit");
    }

    private SlotContent MakePiece(SketchedPiece piece)
    {
        var sign = Sign.All[piece.Sign];
        var made = new SlotContent(GetElement(sign.Piece));
        sign.Tell?.Invoke(made, piece);
        return made;
    }

    /// <summary>All colours are one goal.</summary>
    private IEnumerable<LevelGoalInfo> MakeGoals(Sketch sketch)
    {
        var colours = sketch.Goals.Where(static goal => ColourNames.Contains(goal.What)).ToList();
        if (colours.Count > 0)
        {
            // With red and blue wanted, count and targetColorCount are 2, and count_0 and count_1
            // hold the colour and amount of each.
            var goal = MakeGoal("SimpleChip", colours.Count);
            goal["targetColorCount"].Int = colours.Count;
            for (int i = 0; i < colours.Count; i++)
            {
                var wanted = goal[$"count_{i}"];
                wanted.ItemColor = (ItemColor)Array.IndexOf(ColourNames, colours[i].What);
                wanted.Int = ReadCount(sketch, colours[i].Count);
            }

            yield return goal;
        }

        foreach (var (what, count) in sketch.Goals.Except(colours))
        {
            // Such a goal needs a table row with a goalEditor. MakeGoal relies on this check, as
            // it indexes the table directly.
            if (_elements.GetValueOrDefault(what)?.goalEditor is not { Length: > 0 })
            {
                throw sketch.Mistake($"there is no goal '{what}'");
            }

            yield return MakeGoal(what, count == "all" ? CountAll(sketch, what) : ReadCount(sketch, count));
        }
    }

    private TableMatchElement GetElement(string piece) =>
        _elements.GetValueOrDefault(piece) ?? throw new FormatException($"matchelement.json has no row with the prefabName '{piece}'.");

    private static int ReadCount(Sketch sketch, string count) => int.TryParse(count, out int number) ? number : throw sketch.Mistake($"'{count}' is no number");

    /// <summary>Towers and crates count with each hit, and a pot leaves honey.</summary>
    private static int CountAll(Sketch sketch, string piece)
    {
        // Pieces in the drops count too. A large piece counts once, since Covered cells are
        // skipped.
        int Count(string name) => sketch.Pieces.Count(sketched => sketched.Sign is not (Sign.Exit or Sign.Covered) && Sign.All[sketched.Sign].Piece == name);
        // Two towers give 18, and three bottles in a level of four colours give 12.
        int all = piece switch
        {
            "CanTower" => Count(piece) * CansOfATower,
            "SodaBottle" => Count(piece) * sketch.Colours,
            "Honey" => Count(piece) + Count("HoneyPot"),
            _ => Count(piece),
        };
        return all > 0 ? all : throw sketch.Mistake($"the goal is every '{piece}', and there is none");
    }

    private LevelGoalInfo MakeGoal(string piece, int count) =>
        new() { prefabName = _elements[piece].goalEditor, goalId = _elements[piece].id, ["count"] = { Int = count } };
}
