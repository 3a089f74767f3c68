using System.Numerics;
using Ostrel.Text;
using Raylib_cs;

namespace Ostrel.Desktop;

/// <summary>Reads the pictures that emoji fonts hold instead of outlines.</summary>
internal static unsafe class ColouredGlyphs
{
    private const PixelFormat Format = PixelFormat.UncompressedR8G8B8A8;

    /// <param name="key">The glyph, in a font that has pictures.</param>
    /// <param name="left">Columns from the pen to its left edge.</param>
    /// <param name="top">Rows from the baseline to its upper edge, downwards.</param>
    /// <param name="width">Columns; 0 if it has no picture.</param>
    /// <returns>Its pixels, with the colours multiplied by alpha.</returns>
    public static byte[] Draw(in GlyphKey key, out int left, out int top, out int width)
    {
        var box = key.Face.BoundsOf(key.Glyph);
        var corner = new Vector2(box.Corner.X, -box.End.Y) * key.Size;
        (left, top, width) = ((int)MathF.Round(corner.X + key.Shift), (int)MathF.Round(corner.Y), 0);
        using var file = OutlineReader.ReadPicture(key.Face.Font, key.Glyph);
        if (file.Length == 0)
        {
            return [];
        }

        var image = Raylib.LoadImageFromMemory(".png", file.AsSpan().ToArray());
        Raylib.ImageFormat(ref image, Format);
        Raylib.ImageAlphaPremultiply(ref image);
        while (image.Width > 2 * box.Size.X * key.Size)
        {
            Raylib.ImageResize(ref image, image.Width / 2, image.Height / 2); // By halves, so that no pixel is left out.
        }

        width = Math.Max((int)MathF.Round(box.Size.X * key.Size), 1);
        Raylib.ImageResize(ref image, width, Math.Max((int)MathF.Round(box.Size.Y * key.Size), 1));
        byte[] pixels = new ReadOnlySpan<byte>(image.Data, image.Width * image.Height * 4).ToArray();
        Raylib.UnloadImage(image);
        return pixels;
    }
}
