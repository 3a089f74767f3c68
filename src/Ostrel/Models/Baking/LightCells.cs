using System.Numerics;
using System.Runtime.CompilerServices;

namespace Ostrel.Models.Baking;

/// <summary>A coarse picture of a room, 5 cm a cell, that the bake looks into: is something there, and how bright is it?</summary>
internal sealed class LightCells
{
    public const float Size = .05f;

    private const int Width = 105;
    private const int Height = 69;
    private const int Depth = 105;

    private static readonly Vector3 Low = new(-.3f, -.2f, -.3f);

    /// <summary>A bit for each cell: so small that it stays close to the processor.</summary>
    private readonly uint[] _filled = new uint[Width * Height * Depth / 32 + 1];

    /// <summary>Only those of filled cells count.</summary>
    private readonly uint[] _colours = GC.AllocateUninitializedArray<uint>(Width * Height * Depth);

    /// <summary>From metres into cells, which are counted from 1, since a little below 0 is rounded to 0, too.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Vector3 ToCells(Vector3 position) => (position - Low) / Size + Vector3.One;

    /// <summary>The number of the cell at a place, or -1 outside the room.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static int GetNumber(Vector3 place)
    {
        int x = (int)place.X - 1, y = (int)place.Y - 1, z = (int)place.Z - 1;
        return (uint)x < Width && (uint)y < Height && (uint)z < Depth ? (z * Height + y) * Width + x : -1;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public bool IsFilled(int cell) => (_filled[cell >> 5] >> cell & 1) != 0;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public Vector3 GetColour(int cell) => LightMark.Unpack(_colours[cell]);

    /// <summary>Where several surfaces share a cell, the last bright one counts, else the first.</summary>
    public void Add(ReadOnlySpan<LightMark> marks)
    {
        foreach (var mark in marks)
        {
            if (mark.IsBright || !IsFilled(mark.Cell))
            {
                _colours[mark.Cell] = mark.Colour;
                _filled[mark.Cell >> 5] |= 1u << mark.Cell;
            }
        }
    }
}
