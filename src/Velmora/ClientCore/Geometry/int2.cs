using System.Globalization;
using System.Text.RegularExpressions;
using Velmora.ClientCore.Utilities;

namespace Velmora.ClientCore.Geometry;

/// <summary>A cell of the board: x grows to the right, y upwards. Where there may be none, it is an <c>int2?</c>.</summary>
public partial struct int2(int x, int y) : IEquatable<int2>
{
    public int x = x;
    public int y = y;

    public static int2 zero => new(0, 0);

    public static int2 one => new(1, 1);

    public static int2 right => new(1, 0);

    public static int2 up => new(0, 1);

    public static int2 left => new(-1, 0);

    public static int2 down => new(0, -1);

    public static int2 upRight => new(1, 1);

    public static int2 upLeft => new(-1, 1);

    public static int2 downRight => new(1, -1);

    public static int2 downLeft => new(-1, -1);

    public static int2 operator +(int2 a, int2 b) => new(a.x + b.x, a.y + b.y);

    public static int2 operator -(int2 a, int2 b) => new(a.x - b.x, a.y - b.y);

    public static int2 operator *(int2 a, int factor) => new(a.x * factor, a.y * factor);

    public static int2 operator *(int factor, int2 a) => a * factor;

    /// <summary>The neighbour on that side.</summary>
    public static int2 operator +(int2 a, Side side) => new(a.x + side.X(), a.y + side.Y());

    public static bool operator ==(int2 a, int2 b) => a.x == b.x && a.y == b.y;

    public static bool operator !=(int2 a, int2 b) => !(a == b);

    /// <summary>Reads the first "(x, y)" in the text, whatever stands around it.</summary>
    public static int2 Parse(string text)
    {
        var match = Form().Match(text);
        return match.Success
            ? new int2(Number(match.Groups["x"]), Number(match.Groups["y"]))
            : throw new FormatException($"Can't to parse \"{text}\" to int2 format. It must have next format: (int,int)");

        static int Number(Group group) => int.Parse(group.ValueSpan, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture);
    }

    /// <summary>Steps to the other cell along straight sides.</summary>
    public readonly int FourSideDistanceTo(int2 other) => Math.Abs(x - other.x) + Math.Abs(y - other.y);

    /// <summary>Steps to the other cell when slanted ones count, too.</summary>
    public readonly int EightSideDistanceTo(int2 other) => Math.Max(Math.Abs(x - other.x), Math.Abs(y - other.y));

    public readonly bool Equals(int2 other) => this == other;

    public override readonly bool Equals(object? other) => other is int2 cell && this == cell;

    // Boards are far smaller than 65,536 cells across, so that no two cells share a code.
    public override readonly int GetHashCode() => (y << 16) ^ x;

    public override readonly string ToString() => string.Create(CultureInfo.InvariantCulture, $"({x}, {y})");

    [GeneratedRegex(@"\((?<x>-?[0-9]+),\s*(?<y>-?[0-9]+)\)")]
    private static partial Regex Form();
}
