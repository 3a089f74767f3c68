/*
 * Checks that Mipmaps.Add puts each halved picture right behind the one before it in the same
 * buffer, and counts the full picture too.
 */
using System.Runtime.InteropServices;
using Ostrel.Desktop;

namespace Ostrel.Tests.Desktop;

public sealed class MipmapsTests
{
    /// <summary>
    /// Half values round up: FF, FF, 0 and 0 give 127.5, so 80. A width of 3 halves to 1, and the
    /// odd column of 99 counts for nothing.
    /// </summary>
    [Theory]
    [InlineData(4, 2, new uint[] { 0x10, 0x30, 0xFF000000, 0xFF000000, 0x10, 0x30, 0, 0 }, new uint[] { 0x20, 0x80000000 }, new uint[] { 0x40000010 })]
    [InlineData(3, 2, new uint[] { 8, 8, 99, 8, 8, 99 }, new uint[] { 8 })]
    [InlineData(1, 4, new uint[] { 2, 4, 6, 8 }, new uint[] { 3, 7 }, new uint[] { 5 })]
    [InlineData(1, 1, new uint[] { 7 })]
    public void Each_half_is_the_mean_of_the_one_before(int width, int height, uint[] picture, params uint[][] halves)
    {
        uint[] expected = [.. picture, .. halves.SelectMany(half => half)];
        uint[] pixels = new uint[picture.Length * Mipmaps.Room];
        picture.CopyTo(pixels, 0);

        int count = Mipmaps.Add(MemoryMarshal.AsBytes(pixels.AsSpan()), width, height);

        Assert.Equal(1 + halves.Length, count);
        Assert.Equal(expected, pixels[..expected.Length]);
    }
}
