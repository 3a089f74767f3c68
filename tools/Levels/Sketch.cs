using System.Text.RegularExpressions;
using Velmora.ClientCore.Geometry;

namespace Levels;

/// <summary>A level as it was drawn; the sketches themselves begin with what their signs mean.</summary>
public sealed partial class Sketch
{
    /// <summary>File and line, for whoever has to mend it.</summary>
    public required string Place { get; init; }

    public required int Number { get; init; }

    public required string Name { get; init; }

    public required int Moves { get; init; }

    public required int Colours { get; init; }

    public required int Difficulty { get; init; }

    /// <summary>What to collect, and how much: a number, or "all".</summary>
    public required (string What, string Count)[] Goals { get; init; }

    /// <summary>What falls into a column before anything is drawn.</summary>
    public required Dictionary<int, List<SketchedPiece>> Drops { get; init; }

    /// <summary>The cells that a demonstration taps one after another.</summary>
    public required List<int2> Taps { get; init; }

    /// <summary>The booster that such a tap aims, counted from the left of the bar; 0 for none.</summary>
    public required int Booster { get; init; }

    /// <summary>The rows from the top; null where there is no cell.</summary>
    public required List<SketchedPiece>?[][] Rows { get; init; }

    public IEnumerable<SketchedPiece> Pieces => Rows.SelectMany(static row => row).OfType<List<SketchedPiece>>().Concat(Drops.Values).SelectMany(static pieces => pieces);

    public static List<Sketch> ReadAll(string path) => ReadAll(File.ReadAllText(path), path);

    /// <param name="all">The sketches.</param>
    /// <param name="source">The file in which they stand.</param>
    public static List<Sketch> ReadAll(string all, string source)
    {
        var sketches = new List<Sketch>();
        string[] texts = all.ReplaceLineEndings("\n").Split("\n== ");
        int line = 1;
        for (int i = 1; i < texts.Length; i++)
        {
            line += texts[i - 1].AsSpan().Count('\n') + 1;
            string[] lines = texts[i].Split('\n', StringSplitOptions.RemoveEmptyEntries);
            try
            {
                sketches.Add(Read(lines, $"{source}({line})"));
            }
            catch (Exception fault) when (fault is FormatException or ArgumentException or IndexOutOfRangeException)
            {
                throw new FormatException($"{source}({line}): error: Level {lines[0]}: {fault.Message}", fault);
            }
        }

        return sketches;
    }

    /// <summary>A mistake in this level, in the form that editors understand.</summary>
    public FormatException Mistake(string message) => new($"{Place}: error: Level {Number} {Name}: {message}");

    /// <summary>Number and name, the idea, the facts by their first words, and the board, which is indented.</summary>
    private static Sketch Read(string[] lines, string place)
    {
        string[] head = [.. lines.TakeWhile(static line => !line.StartsWith(' '))];
        string Find(string word) => head.FirstOrDefault(line => line.StartsWith(word + " ", StringComparison.Ordinal))?[(word.Length + 1)..] ?? "";
        var facts = Facts().Match(Find("moves"));
        var rows = lines[head.Length..].Select(static line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(static cell => cell == "_" ? null : SketchedPiece.ReadCell(cell)).ToArray()).ToArray();
        if (!facts.Success || Array.Exists(rows, row => row.Length != rows[0].Length))
        {
            throw new FormatException(facts.Success ? "the rows differ in length" : "moves, colours and difficulty are missing");
        }

        int space = lines[0].IndexOf(' ');
        return new Sketch
        {
            Place = place,
            Number = int.Parse(lines[0].AsSpan(0, space)),
            Name = lines[0][(space + 1)..],
            Moves = int.Parse(facts.Groups[1].ValueSpan),
            Colours = int.Parse(facts.Groups[2].ValueSpan),
            Difficulty = int.Parse(facts.Groups[3].ValueSpan),
            Goals = [.. Find("goals").Split(',').Select(ReadGoal)],
            Drops = Find("drops").Split('|', StringSplitOptions.RemoveEmptyEntries).Select(static column => column.Split(':'))
                .ToDictionary(static column => int.Parse(column[0]), static column => ReadDrops(column[1])),
            Taps = [.. Find("taps").Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static cell => int2.Parse($"({cell})"))],
            Booster = Find("booster") is { Length: > 0 } slot ? int.Parse(slot) : 0,
            Rows = rows,
        };
    }

    private static (string What, string Count) ReadGoal(string goal) => goal.Trim().Split(' ') switch
    {
        [var what, var count] => (what, count),
        [""] => throw new FormatException("the goals are missing"),
        _ => throw new FormatException($"the goal '{goal.Trim()}' should be a name and a number, or 'all'"),
    };

    /// <summary>".x6" are six tiles.</summary>
    private static List<SketchedPiece> ReadDrops(string pieces) =>
    [
        .. pieces.Split(' ', StringSplitOptions.RemoveEmptyEntries).SelectMany(static piece => piece.StartsWith(".x", StringComparison.Ordinal)
            ? Enumerable.Repeat(SketchedPiece.ReadCell(".")[0], int.Parse(piece.AsSpan(2)))
            : [SketchedPiece.ReadCell(piece)[0]]),
    ];

    [GeneratedRegex(@"^(\d+)\s+colours (\d)\s+difficulty (\d)$")]
    private static partial Regex Facts();
}
