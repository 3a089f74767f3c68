/*
 * Holds a range by two bounds in the order they were given, while Min, Max, counting and
 * enumeration work on the sorted pair. Equality, ToString and Lerp keep the given order, so (1,5)
 * and (5,1) enumerate alike but aren't equal.
 */
using System.Collections;
using System.Globalization;
using System.Text.RegularExpressions;

namespace Velmora.ClientCore.Chance;

/// <summary>Whole numbers from one bound to the other, both included, whichever is the smaller.</summary>
public partial record struct IntRange(int min, int max) : IEnumerable<int>
{
    public readonly int Min => Math.Min(min, max);

    public readonly int Max => Math.Max(min, max);

    public readonly int interval => Math.Abs(max - min);

    public readonly int count => interval + 1;

    public static implicit operator IntRange(int number) => new(number, number);

    public static IntRange Parse(string text)
    {
        // Only digits match, so a sign or a space inside the brackets leads to the
        // FormatException; digits beyond int make int.Parse throw OverflowException.
        var match = Form().Match(text);
        return match.Success
            ? new IntRange(Number(match.Groups[1]), Number(match.Groups[2]))
            : throw new FormatException($"Can't to parse \"{text}\" to IntRange format. It must have next format: (int,int)");

        static int Number(Group group) => int.Parse(group.ValueSpan, NumberStyles.None, CultureInfo.InvariantCulture);
    }

    public readonly bool IsInRange(int value) => value >= Min && value <= Max;

    /// <summary>
    /// Runs from min to max as given, so (10,0) at 0.25 gives 7.5, rounded to the even 8.
    /// </summary>
    public readonly int Lerp(float share) => (int)MathF.Round(float.Lerp(min, max, Math.Clamp(share, 0, 1)));

    /// <summary>The same from the smaller bound on, and never less than the share.</summary>
    public readonly int LerpUp(float share) => Math.Min(Min + (int)MathF.Ceiling(interval * share), Max);

    public readonly IEnumerator<int> GetEnumerator() => Enumerable.Range(Min, count).GetEnumerator();

    readonly IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public override readonly string ToString() => string.Create(CultureInfo.InvariantCulture, $"({min},{max})");

    [GeneratedRegex(@"\(([0-9]+),([0-9]+)\)")]
    private static partial Regex Form();
}
