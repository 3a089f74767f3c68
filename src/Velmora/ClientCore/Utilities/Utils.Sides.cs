using System.Collections.Immutable;
using Velmora.ClientCore.Geometry;

namespace Velmora.ClientCore.Utilities;

/// <summary>The board's small tools: here the mathematics of directions.</summary>
public static partial class Utils
{
    public const float sin45 = .7071f;

    public static readonly ImmutableArray<Side> allSides =
    [
        Side.Right, Side.TopRight, Side.Top, Side.TopLeft, Side.Left, Side.BottomLeft, Side.Bottom, Side.BottomRight,
    ];

    public static readonly ImmutableArray<Side> straightSides = [Side.Right, Side.Top, Side.Left, Side.Bottom];

    public static readonly ImmutableArray<Side> slantedSides = [Side.TopRight, Side.TopLeft, Side.BottomLeft, Side.BottomRight];

    private static ReadOnlySpan<sbyte> StepsX => [1, 1, 0, -1, -1, -1, 0, 1];

    private static ReadOnlySpan<sbyte> StepsY => [0, 1, 1, 1, 0, -1, -1, -1];

    public static bool IsNotNull(this Side side) => side != Side.Null;

    public static bool IsStraight(this Side side) => side >= 0 && ((int)side & 1) == 0;

    /// <summary>Turns by steps of 45 degrees, counter-clockwise.</summary>
    public static Side RotateSide(this Side side, int steps) => (Side)(((int)side + steps) & 7);

    /// <summary>The opposite side.</summary>
    public static Side MirrorSide(this Side side) => side.RotateSide(4);

    public static int X(this Side side) => (uint)side < 8 ? StepsX[(int)side] : 0;

    public static int Y(this Side side) => (uint)side < 8 ? StepsY[(int)side] : 0;

    public static int2 ToInt2(this Side side) => new(side.X(), side.Y());

    public static float Cos(this Side side) => side.IsStraight() ? side.X() : side.X() * sin45;

    public static float Sin(this Side side) => side.IsStraight() ? side.Y() : side.Y() * sin45;

    /// <summary>In degrees.</summary>
    public static float ToAngle(this Side side) => side == Side.Null ? 0 : (int)side * 45f;

    /// <summary>The part of the side along x: <see cref="Side.Right"/>, <see cref="Side.Left"/> or none.</summary>
    public static Side Horizontal(this Side side) => side.X() switch { > 0 => Side.Right, < 0 => Side.Left, _ => Side.Null };

    /// <summary>The part of the side along y: <see cref="Side.Top"/>, <see cref="Side.Bottom"/> or none.</summary>
    public static Side Vertical(this Side side) => side.Y() switch { > 0 => Side.Top, < 0 => Side.Bottom, _ => Side.Null };
}
