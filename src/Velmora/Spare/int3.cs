/*
 * Holds three whole numbers as a value, adds, subtracts and scales them part by part, and writes
 * them as text that Parse reads back.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Velmora.ClientCore.Geometry;

namespace Velmora.Spare;

/// <summary>The spatial twin of <see cref="int2"/>.</summary>
public partial record struct int3(int x, int y, int z)
{
    public static int3 zero => default;

    public static int3 one => new(1, 1, 1);

    public static int3 right => new(1, 0, 0);

    public static int3 up => new(0, 1, 0);

    public static int3 left => new(-1, 0, 0);

    public static int3 down => new(0, -1, 0);

    public static int3 forward => new(0, 0, 1);

    public static int3 back => new(0, 0, -1);

    public static int3 operator +(int3 a, int3 b) => new(a.x + b.x, a.y + b.y, a.z + b.z);

    public static int3 operator -(int3 a, int3 b) => new(a.x - b.x, a.y - b.y, a.z - b.z);

    public static int3 operator *(int3 a, int factor) => new(a.x * factor, a.y * factor, a.z * factor);

    public static int3 operator *(int factor, int3 a) => a * factor;

    /// <summary>
    /// Takes the first triple found anywhere in the text, so "at (1, -2,3)" gives (1, -2, 3).
    /// Without one it throws a FormatException, but a number beyond the range of int an
    /// OverflowException.
    /// </summary>
    public static int3 Parse(string text)
    {
        var match = Form().Match(text);
        return match.Success
            ? new int3(Number(match.Groups[1]), Number(match.Groups[2]), Number(match.Groups[3]))
            : throw new FormatException($"Can't to parse \"{text}\" to int3 format. It must have next format: (int,int,int)");

        static int Number(Group group) => int.Parse(group.ValueSpan, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// The invariant culture keeps the minus sign a plain '-', the only one that Form accepts.
    /// </summary>
    public override readonly string ToString() => string.Create(CultureInfo.InvariantCulture, $"({x}, {y}, {z})");

    /// <summary>
    /// White space may only follow a comma: "( 1,2,3)" doesn't match. [0-9] keeps out digits of
    /// other scripts, which int.Parse would refuse.
    /// </summary>
    [GeneratedRegex(@"\((-?[0-9]+),\s*(-?[0-9]+),\s*(-?[0-9]+)\)")]
    private static partial Regex Form();
}
