using System.Runtime.InteropServices;

namespace Ostrel.Text;

/// <summary>Fonts in the order in which they are asked for a character.</summary>
public sealed class FontStack
{
    private readonly FontFace[] _faces;

    /// <summary>What was found among the further fonts; the box for what none has. Where a picture was wanted, the character is inverted.</summary>
    private readonly Dictionary<int, FoundGlyph> _found = [];

    public FontStack(params ReadOnlySpan<FontFace> faces)
        : this(Task.FromResult<IReadOnlyList<FontFace>>([]), faces)
    {
    }

    /// <param name="more">Further fonts for what the others lack, such as the machine's own; until they are there, boxes stand for it.</param>
    /// <param name="faces">At least one; the first also decides how lines are spaced.</param>
    public FontStack(Task<IReadOnlyList<FontFace>> more, params ReadOnlySpan<FontFace> faces)
    {
        if (faces.IsEmpty)
        {
            throw new ArgumentException("A font stack needs at least one font.", nameof(faces));
        }

        _faces = [.. faces];
        More = more;
    }

    public FontFace First => _faces[0];

    public Task<IReadOnlyList<FontFace>> More { get; }

    /// <summary>The first face that has the character; if none has, its box.</summary>
    /// <param name="character">A code point.</param>
    /// <param name="isPicture">Whether a face with coloured pictures is asked first, as for emoji, or last.</param>
    public FoundGlyph Find(int character, bool isPicture = false)
    {
        if (TryFind(_faces, character, isPicture) is { } own)
        {
            return own;
        }

        if (!More.IsCompletedSuccessfully)
        {
            return new FoundGlyph(First, FontFace.MissingGlyph);
        }

        ref var found = ref CollectionsMarshal.GetValueRefOrAddDefault(_found, isPicture ? ~character : character, out bool isKnown);
        if (!isKnown)
        {
            found = TryFind(More.Result, character, isPicture)
                ?? TryFind(_faces, character, !isPicture)
                ?? TryFind(More.Result, character, !isPicture)
                ?? new FoundGlyph(First, FontFace.MissingGlyph);
        }

        return found;
    }

    private static FoundGlyph? TryFind(IReadOnlyList<FontFace> faces, int character, bool isPicture)
    {
        for (int i = 0; i < faces.Count; i++)
        {
            if (faces[i].HasPictures == isPicture && faces[i].GlyphOf(character) is not FontFace.MissingGlyph and int glyph)
            {
                return new FoundGlyph(faces[i], glyph);
            }
        }

        return null;
    }
}
