using System.Numerics;
using System.Runtime.CompilerServices;

namespace Ostrel.Models.Baking;

/// <summary>A surface in one of the <see cref="LightCells"/>, and how much light it throws back.</summary>
/// <param name="Cell">The cell's number.</param>
/// <param name="Colour">Ten bits a channel, from 0 to 3; the highest bit stands for a side that the sun reaches.</param>
internal readonly record struct LightMark(int Cell, uint Colour)
{
    private const float Scale = 1023 / 3f;
    private const uint Bright = 1u << 31;

    public bool IsBright => Colour >= Bright;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static uint Pack(Vector3 colour, bool isBright)
    {
        var steps = Vector3.Min(colour * Scale + new Vector3(.5f), new Vector3(1023));
        return (uint)steps.X << 20 | (uint)steps.Y << 10 | (uint)steps.Z | (isBright ? Bright : 0);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Vector3 Unpack(uint colour) => new Vector3(colour >> 20 & 1023, colour >> 10 & 1023, colour & 1023) / Scale;
}
