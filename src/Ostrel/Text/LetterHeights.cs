namespace Ostrel.Text;

/// <summary>How high the letters of a font are, in shares of the text size; 0 where it has no such letters.</summary>
public readonly struct LetterHeights
{
    internal LetterHeights(FontFace face)
    {
        Small = HeightOf(face, 'x');
        Capital = HeightOf(face, 'H');
        Tall = HeightOf(face, 'l');
        Overshoot = Math.Clamp(HeightOf(face, 'o') - Small, 0, .03f);
    }

    public float Small { get; }

    public float Capital { get; }

    /// <summary>Of small letters such as l and d.</summary>
    public float Tall { get; }

    /// <summary>How much further round letters reach than flat ones.</summary>
    public float Overshoot { get; }

    private static float HeightOf(FontFace face, char letter)
    {
        int glyph = face.GlyphOf(letter);
        return glyph == FontFace.MissingGlyph ? 0 : face.BoundsOf(glyph).End.Y;
    }
}
