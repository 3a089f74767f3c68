namespace Ostrel.Text;

/// <summary>A drawn glyph.</summary>
/// <param name="left">Columns from the pen to the left edge.</param>
/// <param name="top">Rows from the baseline to the upper edge, downwards: mostly negative.</param>
/// <param name="width">Columns; 0 for a blank.</param>
/// <param name="pixels">Row by row from the top. Only valid until the next glyph is drawn.</param>
/// <param name="isColoured">Whether each pixel has red, green, blue and alpha. Otherwise a byte tells how much of it is covered.</param>
public readonly ref struct GlyphBitmap(int left, int top, int width, ReadOnlySpan<byte> pixels, bool isColoured = false)
{
    public int Left { get; } = left;

    public int Top { get; } = top;

    public int Width { get; } = width;

    public int Height => Width == 0 ? 0 : Pixels.Length / Width / (IsColoured ? 4 : 1);

    public ReadOnlySpan<byte> Pixels { get; } = pixels;

    public bool IsColoured { get; } = isColoured;
}
