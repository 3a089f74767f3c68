namespace Synth.Recipes;

/// <summary>Note names and numbers: C4 is 60, A4 is 69 and sounds at 440 Hz.</summary>
public static class Pitch
{
    private const string Steps = "C D EF G A B";
    private static readonly int[] Pentatonic = [0, 2, 4, 7, 9];

    public static double ToHertz(double note) => 440 * Math.Pow(2, (note - 69) / 12);

    /// <summary>Reads the letter and accidental of a note or chord name; the rest of the text follows in <paramref name="rest"/>.</summary>
    public static bool TryReadStep(string text, out int step, out string rest)
    {
        step = text.Length > 0 && text[0] != ' ' ? Steps.IndexOf(text[0]) : -1;
        rest = step < 0 ? text : text[1..];
        if (step >= 0 && rest.Length > 0 && rest[0] is '#' or 'b')
        {
            step += rest[0] == '#' ? 1 : -1;
            rest = rest[1..];
        }

        return step >= 0;
    }

    public static bool TryRead(string text, out int note)
    {
        note = 0;
        if (!TryReadStep(text, out int step, out string rest) || !int.TryParse(rest, out int octave))
        {
            return false;
        }

        note = 12 * (octave + 1) + step;
        return true;
    }

    /// <summary>All notes of the game's scale from low to high.</summary>
    public static int[] ScaleBetween(int low, int high) =>
        [.. Enumerable.Range(low, Math.Max(1, high - low + 1)).Where(note => Pentatonic.Contains(note % 12))];
}
