namespace Synth.Recipes;

/// <summary>A chord symbol such as Am7, Fmaj9 or C/E, and the notes that a pattern asks of it.</summary>
public sealed class Chord
{
    private static readonly Dictionary<string, int[]> Shapes = new()
    {
        [""] = [0, 4, 7],
        ["m"] = [0, 3, 7],
        ["6"] = [0, 4, 7, 9],
        ["add9"] = [0, 2, 4, 7],
        ["sus"] = [0, 5, 7],
        ["sus2"] = [0, 2, 7],
        ["7"] = [0, 4, 7, 10],
        ["9sus"] = [0, 2, 5, 7, 10],
        ["maj7"] = [0, 4, 7, 11],
        ["maj9"] = [0, 2, 4, 7, 11],
        ["m7"] = [0, 3, 7, 10],
        ["m9"] = [0, 2, 3, 7, 10],
        ["madd9"] = [0, 2, 3, 7],
    };

    private readonly int _root, _bass;
    private readonly int[] _shape;

    public Chord(string symbol, RecipeLine line)
    {
        string[] parts = symbol.Split('/');
        if (!Pitch.TryReadStep(parts[0], out _root, out string quality) || !Shapes.TryGetValue(quality, out int[]? found))
        {
            throw line.Fault($"unknown chord '{symbol}'");
        }

        _shape = found;
        _bass = _root;
        if (parts.Length > 1 && !Pitch.TryReadStep(parts[1], out _bass, out _))
        {
            throw line.Fault($"unknown bass in '{symbol}'");
        }
    }

    /// <summary>The bass note, at or above the given note.</summary>
    public int Bass(int from) => from + Mod(_bass - from);

    /// <summary>The chord's fifth above the bass, or its root where the fifth is the bass.</summary>
    public int Fifth(int from)
    {
        int above = Mod(_root + 7 - _bass);
        return Bass(from) + (above == 0 ? Mod(_root - _bass) : above);
    }

    /// <summary>The chord's notes counted upwards from a given note, so that neighbouring chords lie close together.</summary>
    public int Voice(int index, int from)
    {
        int[] close = [.. _shape.Select(step => from + Mod(_root + step - from)).Order()];
        return close[index % close.Length] + 12 * (index / close.Length);
    }

    public IEnumerable<int> All(int from) => Enumerable.Range(0, _shape.Length).Select(index => Voice(index, from));

    private static int Mod(int step) => (step % 12 + 12) % 12;
}
