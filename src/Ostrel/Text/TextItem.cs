using Ostrel.Drawing;

namespace Ostrel.Text;

/// <summary>A character that has found its glyph. Lengths are shares of the text size.</summary>
internal struct TextItem
{
    /// <summary>Its place in the text.</summary>
    public int Index;

    public FontFace? Face;

    public int Glyph;

    public int Character;

    /// <summary>Odd if it runs from right to left.</summary>
    public byte Level;

    /// <summary>Its glyphs among those of the shaper; a letter that has joined the one before has none.</summary>
    public int FirstGlyph;

    public int GlyphCount;

    public float Advance;

    /// <summary>Where the pen stands in its line; known once the lines are.</summary>
    public float X;

    public Colour? Colour;

    /// <summary>It may hang over the end of a line.</summary>
    public bool IsBlank;

    public bool EndsLine;

    /// <summary>A coloured picture is expected for it.</summary>
    public bool IsPicture;

    public bool CanStartLine;

    /// <summary>The caret can stand before it, as it begins what a reader takes for one character.</summary>
    public bool IsStop;

    /// <summary>Whether a word that is too long can be cut before it: not within what has become one glyph.</summary>
    public readonly bool CanCut => IsStop && (GlyphCount > 0 || Face == null);
}
