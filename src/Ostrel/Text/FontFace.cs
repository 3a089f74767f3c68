using System.Numerics;
using Ostrel.Scenes;

namespace Ostrel.Text;

/// <summary>
/// A TrueType font. All lengths are shares of the text size, y upwards from the baseline. Glyph 0 is the box
/// that stands for a character without a glyph. Nothing is read before it is asked for, and nothing changes
/// afterwards, so that games on several threads can share a face.
/// </summary>
public sealed class FontFace
{
    public const int MissingGlyph = 0;

    private readonly CharacterMap _characters;
    private readonly GlyphReader _glyphs;
    private readonly KerningPairs _kerning;
    private readonly FontTable _advances;
    private readonly int _glyphCount;
    private readonly int _advanceCount;
    private readonly float _unit;

    /// <param name="name">What a message about this font calls it.</param>
    /// <param name="file">A .ttf file, or a .ttc file for its first font; kept and not to be changed any more.</param>
    /// <exception cref="InvalidDataException">It is damaged or of another kind.</exception>
    public FontFace(string name, byte[] file)
    {
        Name = name;
        var directory = new FontDirectory(name, file);
        var head = directory.Get("head");
        var lines = directory.Get("hhea");
        int unitsPerSize = head.Unsigned(18);
        _glyphCount = directory.Get("maxp").Unsigned(4);
        _advances = directory.Get("hmtx");
        _advanceCount = Math.Min(lines.Unsigned(34), _advances.Length / 4);
        if (unitsPerSize is < 16 or > 16384 || _glyphCount == 0 || _advanceCount == 0)
        {
            throw directory.Refuse("is damaged");
        }

        _characters = new CharacterMap(directory.Get("cmap"));
        if (_characters.IsEmpty)
        {
            throw directory.Refuse("does not say which characters it has");
        }

        _unit = 1f / unitsPerSize;
        _glyphs = new GlyphReader(directory.Get("glyf"), directory.Get("loca"), head.Unsigned(50) != 0, _unit);
        _kerning = new KerningPairs(directory.Find("kern"));
        Heights = new LetterHeights(this);
    }

    public string Name { get; }

    public LetterHeights Heights { get; }

    /// <summary><see cref="MissingGlyph"/> if the font does not have the character.</summary>
    public int GlyphOf(int character)
    {
        int glyph = _characters.Find(character);
        return glyph < _glyphCount ? glyph : MissingGlyph;
    }

    public float AdvanceOf(int glyph) =>
        glyph == MissingGlyph ? MissingBox.Advance : _advances.Unsigned(4 * Math.Min(glyph, _advanceCount - 1)) * _unit;

    /// <summary>What is added to the left glyph's advance if the right one follows.</summary>
    public float KerningOf(int left, int right) => _kerning.Find(left, right) * _unit;

    /// <summary>The rectangle round the outline; of no size for a blank.</summary>
    public Area BoundsOf(int glyph)
    {
        if (glyph == MissingGlyph)
        {
            return MissingBox.Bounds;
        }

        var data = _glyphs.Find(glyph);
        var corner = new Vector2(data.Signed(2), data.Signed(4)) * _unit;
        return new Area(corner, new Vector2(data.Signed(6), data.Signed(8)) * _unit - corner);
    }

    /// <summary>Replaces what the outline held. A damaged glyph looks like a missing one.</summary>
    public void ReadOutline(int glyph, GlyphOutline outline)
    {
        outline.Clear();
        if (glyph == MissingGlyph || !_glyphs.TryRead(glyph, outline))
        {
            outline.Clear();
            MissingBox.AddTo(outline);
        }
    }
}
