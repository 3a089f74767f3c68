namespace Ostrel.Text;

/// <summary>Fonts in the order in which they are asked for a character.</summary>
public sealed class FontStack
{
    private readonly List<FontFace> _faces;
    private readonly Func<int, FontFace?>? _findMore;
    private readonly HashSet<int> _missing = [];

    public FontStack(params ReadOnlySpan<FontFace> faces)
        : this(null, faces)
    {
    }

    /// <param name="findMore">
    /// Called once for each character that no face has; the face that it gives is asked from then on. So the
    /// machine's own fonts are only opened when somebody types what the game's fonts lack.
    /// </param>
    /// <param name="faces">At least one; the first also decides how lines are spaced.</param>
    public FontStack(Func<int, FontFace?>? findMore, params ReadOnlySpan<FontFace> faces)
    {
        if (faces.IsEmpty)
        {
            throw new ArgumentException("A font stack needs at least one font.", nameof(faces));
        }

        _faces = [.. faces];
        _findMore = findMore;
    }

    public FontFace First => _faces[0];

    /// <summary>The first face that has the character; if none has, its box.</summary>
    public FoundGlyph Find(int character)
    {
        foreach (var face in _faces)
        {
            int glyph = face.GlyphOf(character);
            if (glyph != FontFace.MissingGlyph && (character < 0x1F000 || face.HasPictures || _missing.Contains(character)))
            {
                return new FoundGlyph(face, glyph);
            }
        }

        if (_findMore != null && _missing.Add(character) && _findMore(character) is { } more)
        {
            _faces.Add(more);
            return new FoundGlyph(more, more.GlyphOf(character));
        }

        return new FoundGlyph(First, FontFace.MissingGlyph);
    }
}
