namespace Ostrel.Text;

/// <summary>The part of a picture that a colour may reach, in pixels.</summary>
/// <param name="Left">Its first column.</param>
/// <param name="Top">Its first row.</param>
/// <param name="Width">Columns.</param>
/// <param name="Height">Rows.</param>
/// <param name="Alpha">How much of each pixel belongs to it, row by row; without it all of them.</param>
internal readonly record struct GlyphMask(int Left, int Top, int Width, int Height, byte[]? Alpha = null)
{
    public int this[int x, int y] => Alpha == null ? 255 : Alpha[(y - Top) * Width + x - Left];

    /// <summary>What belongs to both.</summary>
    public GlyphMask Intersect(in GlyphMask other)
    {
        int left = Math.Max(Left, other.Left), top = Math.Max(Top, other.Top);
        int width = Math.Min(Left + Width, other.Left + other.Width) - left, height = Math.Min(Top + Height, other.Top + other.Height) - top;
        if (width <= 0 || height <= 0)
        {
            return default;
        }

        byte[] alpha = new byte[width * height];
        for (int i = 0; i < alpha.Length; i++)
        {
            int x = left + i % width, y = top + i / width;
            alpha[i] = (byte)(this[x, y] * other[x, y] / 255);
        }

        return new GlyphMask(left, top, width, height, alpha);
    }
}
