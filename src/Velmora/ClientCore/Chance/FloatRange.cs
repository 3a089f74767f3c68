/*
 * Holds two bounds in the order given, so a range may run downwards; interval and IsInRange ignore
 * that order, while Lerp keeps it.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Velmora.ClientCore.Chance;

/// <summary>Numbers from one bound to the other, both included, whichever is the smaller.</summary>
public partial record struct FloatRange(float min, float max)
{
    public readonly float interval => MathF.Abs(max - min);

    /// <summary>
    /// A single number becomes a range of width 0 that holds just that number.
    /// </summary>
    public static implicit operator FloatRange(float number) => new(number, number);

    public static FloatRange Parse(string text)
    {
        var match = Form().Match(text);
        return match.Success
            ? new FloatRange(Number(match.Groups[1]), Number(match.Groups[2]))
            : throw new FormatException($"Can't to parse \"{text}\" to FloatRange format. It must have next format: (float,float)");

        // The invariant culture keeps the point as decimal sign, since the comma parts the bounds.
        static float Number(Group group) => float.Parse(group.ValueSpan, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture);
    }

    public readonly bool IsInRange(float value) => value >= Math.Min(min, max) && value <= Math.Max(min, max);

    /// <summary>
    /// Share 0 gives min even if it is the larger: (5,1) at .25 gives 4.
    /// </summary>
    public readonly float Lerp(float share) => float.Lerp(min, max, Math.Clamp(share, 0, 1));

    public override readonly string ToString() => string.Create(CultureInfo.InvariantCulture, $"({min},{max})");

    [GeneratedRegex(@"\(([0-9]*\.?[0-9]+),([0-9]*\.?[0-9]+)\)")]
    private static partial Regex Form();
}
