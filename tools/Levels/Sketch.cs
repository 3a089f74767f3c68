using System.Text.RegularExpressions;

namespace Levels;

/// <summary>A level as it was drawn; the sketches themselves begin with what their signs mean.</summary>
internal sealed partial class Sketch
{
    public required int Number { get; init; }

    public required int Moves { get; init; }

    public required int Colours { get; init; }

    public required int Difficulty { get; init; }

    /// <summary>What to collect, and how much: a number, or "all".</summary>
    public required (string What, string Count)[] Goals { get; init; }

    /// <summary>What falls into a column before anything is drawn.</summary>
    public required Dictionary<int, List<SketchedPiece>> Drops { get; init; }

    /// <summary>The rows from the top; null where there is no cell.</summary>
    public required List<SketchedPiece>?[][] Rows { get; init; }

    public IEnumerable<SketchedPiece> Pieces => Rows.SelectMany(row => row).OfType<List<SketchedPiece>>().Concat(Drops.Values).SelectMany(pieces => pieces);

    public static List<Sketch> ReadAll(string path)
    {
        var sketches = new List<Sketch>();
        foreach (string text in File.ReadAllText(path).ReplaceLineEndings("\n").Split("\n== ").Skip(1))
        {
            string[] lines = text.Split('\n', StringSplitOptions.RemoveEmptyEntries);
            try
            {
                sketches.Add(Read(lines));
            }
            catch (Exception fault) when (fault is FormatException or ArgumentException or IndexOutOfRangeException)
            {
                throw new FormatException($"{path}: level {lines[0]}: {fault.Message}", fault);
            }
        }

        return sketches;
    }

    /// <summary>Number and name, the idea, the facts, the goals, perhaps drops, and the board.</summary>
    private static Sketch Read(string[] lines)
    {
        var facts = Facts().Match(lines[2]);
        bool hasDrops = lines[4].StartsWith("drops ", StringComparison.Ordinal);
        var rows = lines[(hasDrops ? 5 : 4)..].Select(line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(cell => cell == "_" ? null : SketchedPiece.ReadCell(cell)).ToArray()).ToArray();
        if (!facts.Success || rows.Any(row => row.Length != rows[0].Length))
        {
            throw new FormatException(facts.Success ? "the rows differ in length" : "moves, colours and difficulty are missing");
        }

        return new Sketch
        {
            Number = int.Parse(lines[0].Split(' ')[0]),
            Moves = int.Parse(facts.Groups[1].ValueSpan),
            Colours = int.Parse(facts.Groups[2].ValueSpan),
            Difficulty = int.Parse(facts.Groups[3].ValueSpan),
            Goals = [.. lines[3]["goals ".Length..].Split(',').Select(goal => goal.Trim().Split(' ')).Select(words => (words[0], words[1]))],
            Drops = hasDrops ? lines[4]["drops ".Length..].Split('|').Select(column => column.Split(':'))
                .ToDictionary(column => int.Parse(column[0]), column => ReadDrops(column[1])) : [],
            Rows = rows,
        };
    }

    /// <summary>".x6" are six tiles.</summary>
    private static List<SketchedPiece> ReadDrops(string pieces) =>
    [
        .. pieces.Split(' ', StringSplitOptions.RemoveEmptyEntries).SelectMany(piece => piece.StartsWith(".x", StringComparison.Ordinal)
            ? Enumerable.Repeat(SketchedPiece.ReadCell(".")[0], int.Parse(piece[2..]))
            : [SketchedPiece.ReadCell(piece)[0]]),
    ];

    [GeneratedRegex(@"^moves (\d+)\s+colours (\d)\s+difficulty (\d)$")]
    private static partial Regex Facts();
}
