/*
 * Checks text that mixes writing directions: the order in which glyphs are shown, the side on
 * which paragraphs begin, and where presses and carets land. ToForeign turns the readable capitals
 * of a test into Hebrew and Arabic letters before Set, and ToPlain turns placed glyphs back, so
 * that results can be compared as plain strings. Letters are read back through Index, so it
 * doesn't matter whether the font can draw them.
 */
using System.Numerics;
using System.Text;
using Ostrel.Text;
using static Ostrel.Tests.Text.TestFonts;

namespace Ostrel.Tests.Text;

/// <summary>Capitals stand for Hebrew letters here, the last ones from U on for Arabic.</summary>
public class WritingDirectionTests
{
    private static readonly TextStyle Style = new(Stack, 30) { Wraps = true, HasTags = false };

    private readonly TextLayout _layout = new();

    /// <summary>
    /// After Arabic letters digits count as Arabic numbers, which a hyphen doesn't join, so 5-3 is
    /// shown as 3-5; after Hebrew ones it stays whole. A mark at the end follows the paragraph: "AB
    /// cd!" shows it at the far left, unless an invisible left-to-right mark behind it ties it to
    /// "cd".
    /// </summary>
    [Theory]
    [InlineData("ab CD EF gh", "ab FE DC gh")]
    [InlineData("AB cd ef GH", "HG cd ef BA")]
    [InlineData("AB 12/05, -1,500% CD!", "!DC 1,500%- ,12/05 BA")]
    [InlineData("UV 5-3", "3-5 VU")]
    [InlineData("AB 5-3", "5-3 BA")]
    [InlineData("ab (1\u066C234\u066B5%)", "ab (1\u066C234\u066B5%)")]
    [InlineData("UV 1\u066C234\u066B5!", "!1\u066C234\u066B5 VU")]
    [InlineData("ab CD (EF) gh", "ab (FE) DC gh")]
    [InlineData("ab (CD) ef", "ab (DC) ef")]
    [InlineData("AB (cd) [EF (gh)]", "[(gh) FE] (cd) BA")]
    [InlineData("ab CD! ef", "ab DC! ef")]
    [InlineData("ab \u2068CD!\u2069 ef", "ab !DC ef")]
    [InlineData("AB \u2066+1 (23)\u2069 CD", "DC +1 (23) BA")]
    [InlineData("ab \u202BCD 5 ef!\u202C gh", "ab !ef 5 DC gh")]
    [InlineData("ab \u202Ecd\u202C ef", "ab dc ef")]
    [InlineData("ab \u202Ecd", "ab dc")]
    [InlineData("AB cd!", "!cd BA")]
    [InlineData("AB cd!\u200E", "cd! BA")]
    public void EachPartRunsInItsDirection(string text, string shown)
    {
        text = ToForeign(text);
        _layout.Set(text, Style);
        var result = new StringBuilder();
        // Comparing with NaN is false, so no blank is written before the first glyph.
        float end = float.NaN;
        foreach (var glyph in _layout.Glyphs)
        {
            // Blanks have no glyphs, so a gap of more than 3 between two glyphs is read as one.
            result.Append(glyph.Pen.X > end + 3 ? " " : "").Append(ToPlain(text, glyph));
            end = glyph.Pen.X + Face.AdvanceOf(glyph.Glyph) * 30;
        }

        Assert.Equal(shown, result.ToString());
    }

    [Fact]
    public void ParagraphsBeginOnTheSideOfTheirReaders()
    {
        _layout.Set(ToForeign("ab CD\nAB cd\n12\nab"), Style, 400);
        // "12" has no letters and takes the direction of the paragraph before it. Begin gives the
        // right edge for the two lines that start there.
        Assert.Equal([0, 400, 400, 0], Begin());
        _layout.Set(ToForeign("AB cd"), Style with { Wraps = false }, 400);
        // Without wrapping the line stays at the left, even if it begins with Hebrew.
        Assert.Equal(0, _layout.Lines[0].Left);

        // Blanks at the end of a line don't push it, and dots stand where it is cut off.
        _layout.Set(ToForeign("ab CDEF GHIJ"), Style, 130);
        Assert.Equal((2, 0), (_layout.Lines.Length, _layout.Glyphs[0].Pen.X));
        _layout.Set(ToForeign("ABCDEF GHIJ"), Style with { Overflow = TextOverflow.Dots }, 130, 30);
        // The line is read from the right, so it is cut at its left end, and the dots are the
        // first glyph there.
        Assert.Equal((Face.GlyphOf('…'), _layout.Lines[0].Left), (_layout.Glyphs[0].Glyph, _layout.Glyphs[0].Pen.X));

        IEnumerable<float> Begin() => _layout.Lines.ToArray().Select((line, i) => i is 1 or 2 ? line.Left + line.Width : line.Left);
    }

    [Fact]
    public void APressPutsTheCaretOnTheSideOfTheLetterThatWasHit()
    {
        string text = ToForeign("office AB cd EF. GHIJ 12 ab KLM");
        _layout.Set(text, Style, 250);
        var areas = new List<Ostrel.Scenes.Area>();
        for (int i = 0; i < text.Length; i++)
        {
            areas.Clear();
            _layout.AddAreas(i, i + 1, areas);
            // Digits lie below 0x590 and run forwards even among Hebrew letters.
            bool isBackwards = text[i] >= 0x590;
            if (!char.IsLetterOrDigit(text[i]))
            {
                continue;
            }

            // A quarter from the centre falls into the middle of either half. The letters of "ffi"
            // share a glyph, yet each has its own area to hit.
            var quarter = new Vector2(areas[0].Size.X / 4, 0);
            Assert.Equal(isBackwards ? i + 1 : i, _layout.IndexAt(areas[0].Centre - quarter));
            Assert.Equal(isBackwards ? i : i + 1, _layout.IndexAt(areas[0].Centre + quarter));

            // What is typed next appears at the caret.
            float behind = isBackwards ? areas[0].Corner.X : areas[0].End.X;
            // Where directions meet, an index could have two places; the caret stays with the
            // letter before it.
            Assert.Equal(behind, _layout.CaretAt(i + 1).Corner.X, .01f);
        }
    }

    private static string ToForeign(string text) =>
        string.Concat(text.Select(letter => letter is < 'A' or > 'Z' ? letter : (char)(letter < 'U' ? 0x5D0 + letter - 'A' : 0x641 + letter - 'U')));

    /// <summary>
    /// Brackets are turned round in text that runs backwards, so the glyph tells which one was
    /// drawn. The codes are tested from the highest down: the Arabic number signs from 0x660 on
    /// must stay as they are and not be taken for letters from 0x641 on.
    /// </summary>
    private static char ToPlain(string text, PlacedGlyph glyph)
    {
        char letter = text[glyph.Index];
        int turned = "()[]".IndexOf(letter);
        return turned >= 0 ? "()[]".First(bracket => Face.GlyphOf(bracket) == glyph.Glyph)
            : letter >= 0x660 ? letter
            : letter >= 0x641 ? (char)(letter - 0x641 + 'U')
            : letter >= 0x5D0 ? (char)(letter - 0x5D0 + 'A')
            : letter;
    }
}
