namespace Ostrel.Text;

/// <summary>A drawn glyph: how much of each pixel it covers.</summary>
/// <param name="left">Columns from the pen to the left edge.</param>
/// <param name="top">Rows from the baseline to the upper edge, downwards: mostly negative.</param>
/// <param name="width">Columns; 0 for a blank.</param>
/// <param name="alpha">Row by row from the top. Only valid until the next glyph is drawn.</param>
public readonly ref struct GlyphBitmap(int left, int top, int width, ReadOnlySpan<byte> alpha)
{
    public int Left { get; } = left;

    public int Top { get; } = top;

    public int Width { get; } = width;

    public int Height => Width == 0 ? 0 : Alpha.Length / Width;

    public ReadOnlySpan<byte> Alpha { get; } = alpha;
}
