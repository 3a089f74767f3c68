namespace Ostrel.Drawing;

/// <summary>
/// A picture that many sprites or glyphs share. Its pixels are RGBA with the colours multiplied by alpha, rows from
/// the top; the pixel in its left top corner is white, so that plain shapes can be drawn from any page.
/// </summary>
public sealed class Page(int width, int height, byte[] pixels)
{
    public int Width { get; } = width;

    public int Height { get; } = height;

    public byte[] Pixels { get; } = pixels;

    /// <summary>Raised by whoever changes pixels, so that the graphics card gets them anew.</summary>
    public int Version { get; set; }

    /// <summary>What the graphics card knows it by; kept by the graphics of the host.</summary>
    internal uint TextureId { get; set; }

    internal int UploadedVersion { get; set; } = -1;
}
