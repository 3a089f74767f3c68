/*
 * Turns a string into items, one for each decoded character or picture tag and one for the end,
 * which the layout then measures and places. Read walks the text once: a colour tag changes the
 * stack of open colours, a picture tag adds an item itself, and the rest goes through Add for its
 * font, glyph and width. Levels are found once the list is complete, and shaping comes last
 * because it groups items by level. The lists are used again, so a new Read replaces what Items
 * and Glyphs showed.
 */
using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;
using Ostrel.Drawing;

namespace Ostrel.Text;

/// <summary>Takes a text apart: carries out its tags and finds a glyph for each character.</summary>
internal sealed class TextItemReader
{
    private const int TabBlanks = 4;

    private readonly List<TextItem> _items = [];
    private readonly List<Colour> _colours = [];
    private readonly TextShaper _shaper = new();
    /// <summary>
    /// The last character added, which CanBreakBetween needs to judge whether the next one may
    /// start a line.
    /// </summary>
    private int _previous;

    /// <summary>One more than there are characters: the end of the text ends its last line.</summary>
    public Span<TextItem> Items => CollectionsMarshal.AsSpan(_items);

    public ReadOnlySpan<ShapedGlyph> Glyphs => _shaper.Glyphs;

    public void Read(string text, in TextStyle style)
    {
        _items.Clear();
        _colours.Clear();
        // The first character is judged as if a line had just ended before it.
        _previous = '\n';
        int at = 0, stop = 0;
        while (at < text.Length)
        {
            if (style.HasTags && text[at] == '<' && TextTag.TryRead(text.AsSpan(at), out var tag) && TryCarryOut(tag, at, style.Size))
            {
                at += tag.Length;
                // What follows a tag is a stop of its own, even a combining mark, because LengthAt
                // starts anew there.
                stop = at;
                continue;
            }

            bool isStop = at >= stop;
            stop = isStop ? at + LengthAt(text, at) : stop;
            Rune.DecodeFromUtf16(text.AsSpan(at), out var character, out int length);
            Add(character.Value, style.Fonts, new TextItem
            {
                Index = at,
                IsStop = isStop,
                IsPicture = isStop && Characters.IsPicture(text.AsSpan(at..stop)),
            });
            // A "\r\n" at 5 has the length 2, so reading goes on at 7 and the pair ends just one
            // line.
            at += character.Value == '\r' ? stop - at : length;
        }

        Add('\n', style.Fonts, new TextItem { Index = text.Length, IsStop = true });
        WritingDirection.Find(Items);
        _shaper.Shape(Items);
    }

    /// <summary>
    /// False leaves the tag in the text as plain characters, as happens to a colour end when no
    /// colour is open.
    /// </summary>
    private bool TryCarryOut(in TextTag tag, int index, float size)
    {
        switch (tag.Kind)
        {
            case TextTagKind.Colour:
                _colours.Add(tag.Colour);
                return true;
            case TextTagKind.ColourEnd when _colours.Count > 0:
                _colours.RemoveAt(_colours.Count - 1);
                return true;
            case TextTagKind.Picture:
                bool canStartLine = Characters.IsBlank(_previous);
                // Without a face the shaper passes it by and keeps this advance. Room 30 at size
                // 20 gives 1.5, so the room shrinks along with the text.
                _items.Add(new TextItem { Index = index, IsStop = true, Advance = tag.Room / size, CanStartLine = canStartLine, Character = 0xFFFC });
                _previous = 0xFFFC;
                return true;
            default:
                return false;
        }
    }

    private void Add(int character, FontStack fonts, TextItem item)
    {
        item.Character = character;
        if (Characters.EndsLine(character))
        {
            item.EndsLine = true;
        }
        else if (Characters.IsBlank(character))
        {
            item.IsBlank = true;
            item.Advance = AdvanceOfBlank(character, fonts);
        }
        else
        {
            FindGlyph(character, fonts, ref item);
        }

        item.CanStartLine = item.IsStop && Characters.CanBreakBetween(_previous, character);
        _items.Add(item);
        _previous = character;
    }

    /// <summary>
    /// The shaper reads Glyph only to tell missing from found, so an invisible character copies the
    /// one before it and doesn't split the run.
    /// </summary>
    private void FindGlyph(int character, FontStack fonts, ref TextItem item)
    {
        // Marks and what steers letters must come from the same font as these.
        var before = _items.Count > 0 && !item.IsStop ? Items[^1] : default;
        bool isInvisible = Characters.IsInvisible(character);
        if (before.Face != null && (isInvisible || before.Face.GlyphOf(character) != FontFace.MissingGlyph))
        {
            (item.Face, item.Glyph) = (before.Face, isInvisible ? before.Glyph : before.Face.GlyphOf(character));
        }
        else if (!isInvisible)
        {
            (item.Face, item.Glyph) = fonts.Find(character, item.IsPicture);
        }

        item.Colour = _colours.Count > 0 ? _colours[^1] : null;
    }

    private static float AdvanceOfBlank(int character, FontStack fonts)
    {
        if (character is '\t' or 0x200B)
        {
            return character == '\t' ? TabBlanks * AdvanceOfBlank(' ', fonts) : 0;
        }

        var found = fonts.Find(character);
        // A blank that the fonts lack gets the width of a space. The space itself is taken even
        // when missing, which ends the recursion.
        return found.Glyph != FontFace.MissingGlyph || character == ' ' ? found.Face.AdvanceOf(found.Glyph) : AdvanceOfBlank(' ', fonts);
    }

    /// <summary>How much of the text a reader takes for one character.</summary>
    private static int LengthAt(string text, int at)
    {
        const char firstMark = '\u0300';
        // Spares the costly search for most text. "a" before U+0301 fails the test and gives 2;
        // '\r' is left out because '\n' may belong to it.
        bool isPlain = text[at] is < firstMark and not '\r' && (at + 1 == text.Length || text[at + 1] < firstMark);
        return isPlain ? 1 : StringInfo.GetNextTextElementLength(text.AsSpan(at));
    }
}
