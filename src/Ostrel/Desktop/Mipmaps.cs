using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Ostrel.Desktop;

/// <summary>Shrinks pictures by halves, for textures that are drawn small.</summary>
internal static class Mipmaps
{
    /// <summary>What a picture and all its halves take at most, as a multiple of the picture.</summary>
    public const int Room = 2;

    /// <summary>Puts each half behind the one before, down to a single pixel.</summary>
    /// <param name="pixels">Begins with the whole picture.</param>
    /// <param name="width">Of the whole picture.</param>
    /// <param name="height">Of the whole picture.</param>
    /// <returns>How many pictures there are now.</returns>
    public static int Add(Span<byte> pixels, int width, int height)
    {
        int count = 1;
        for (var from = MemoryMarshal.Cast<byte, uint>(pixels); width > 1 || height > 1; count++)
        {
            var half = from[(width * height)..];
            Halve(from, width, height, half);
            from = half;
            (width, height) = (Half(width), Half(height));
        }

        return count;
    }

    private static int Half(int length) => Math.Max(length / 2, 1);

    [MethodImpl(MethodImplOptions.AggressiveOptimization)] // It runs seldom, but long.
    private static void Halve(ReadOnlySpan<uint> from, int width, int height, Span<uint> to)
    {
        var (right, down) = (width > 1 ? 1 : 0, height > 1 ? width : 0);
        for (int y = 0; y < Half(height); y++)
        {
            var upper = from.Slice(2 * y * width, width);
            var lower = from.Slice(2 * y * width + down, width);
            var row = to.Slice(y * Half(width), Half(width));
            for (int x = 0; x < row.Length; x++)
            {
                row[x] = Mix(upper[2 * x], upper[2 * x + right], lower[2 * x], lower[2 * x + right]);
            }
        }
    }

    /// <summary>The mean of four pixels, two of their bytes at a time.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static uint Mix(uint a, uint b, uint c, uint d)
    {
        const uint even = 0x00FF00FF, half = 0x00020002;
        uint low = (a & even) + (b & even) + (c & even) + (d & even) + half;
        uint high = (a >> 8 & even) + (b >> 8 & even) + (c >> 8 & even) + (d >> 8 & even) + half;
        return (high >> 2 & even) << 8 | (low >> 2 & even);
    }
}
