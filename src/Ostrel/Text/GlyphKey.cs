namespace Ostrel.Text;

/// <summary>Names one picture of a glyph, for whoever keeps them. Lengths are pixels of the screen.</summary>
public readonly record struct GlyphKey
{
    private const float Steps = 64, Shifts = 4;

    private readonly ushort _size;
    private readonly byte _shift;

    /// <param name="face">The font.</param>
    /// <param name="glyph">The glyph's number in it.</param>
    /// <param name="size">The text size.</param>
    /// <param name="outline">How far the glyph grows to all sides; half of an outline's stroke.</param>
    /// <param name="pen">Where the pen stands on the screen.</param>
    /// <param name="column">The pixel left of the pen, from which the bitmap's columns count. The rest of the way is in the picture.</param>
    public GlyphKey(FontFace face, int glyph, float size, float outline, float pen, out int column)
    {
        Face = face;
        Glyph = glyph;
        _size = (ushort)Math.Clamp(size * Steps + .5f, Steps, ushort.MaxValue);
        OutlineSteps = (ushort)Math.Clamp(outline * Steps + .5f, 0, ushort.MaxValue);
        int place = (int)MathF.Floor(pen * Shifts + .5f);
        column = place >> 2;
        _shift = (byte)(place & 3);
    }

    public FontFace Face { get; }

    public int Glyph { get; }

    public float Size => _size / Steps;

    public float Outline => OutlineSteps / Steps;

    /// <summary>How far the glyph stands to the right of its column, in quarters of a pixel: so letters keep even distances.</summary>
    public float Shift => _shift / Shifts;

    private ushort OutlineSteps { get; init; }

    public GlyphKey WithoutOutline() => this with { OutlineSteps = 0 };
}
