/*
 * Checks how TextLayout breaks, shrinks, cuts, colours and aligns text. Each test calls Set and
 * then reads Lines, Glyphs, Size, Width and Height, which describe the latest Set only. Blanks and
 * tags get no glyphs, and a glyph's Index leads back to its character in the string; the helper
 * Lines uses this to turn the glyphs of each line into text again. Sizes are in the same unit as
 * the box, and y falls from 0 at its top.
 */
using System.Text;
using Ostrel.Drawing;
using Ostrel.Tests.Hosting;
using Ostrel.Text;
using static Ostrel.Tests.Text.TestFonts;

namespace Ostrel.Tests.Text;

public class TextLayoutTests
{
    private const string Sentence = "All progress on this device will be deleted. You can load it again when you connect.";

    private static readonly TextStyle Wrapping = new(Stack, 34) { Wraps = true };

    private readonly TextLayout _layout = new();

    /// <summary>
    /// Blanks at a break vanish, and an empty line remains between two line breaks and after a last
    /// one. Lines may end behind a hyphen or slash, but not between a minus and its number, at a
    /// no-break space or before a Chinese full stop or comma. A word wider than the box is split,
    /// and starts on a line of its own.
    /// </summary>
    [Theory]
    [InlineData("one two three", 170, "one two|three")]
    [InlineData("one   two", 90, "one|two")]
    [InlineData("a\nb\r\nc\n\nd\n", 500, "a|b|c||d|")]
    [InlineData("so well-known", 200, "so well-|known")]
    [InlineData("/home/ada/share", 200, "/home/|ada/share")]
    [InlineData("minus -5\u00A0%", 150, "minus|-5\u00A0%")]
    [InlineData("unbreakable", 100, "unbr|eaka|ble")]
    [InlineData("ab unbreakable", 100, "ab|unbr|eaka|ble")]
    [InlineData("点击这里。继续", 90, "点击这|里。继续")]
    [InlineData("点击里面，继续", 67, "点击里|面，继|续")]
    [InlineData("点击里，继续", 66, "点击|里，继|续")]
    [InlineData("", 100, "")]
    public void LinesEndWhereAReaderWouldEndThem(string text, float width, string expected)
    {
        _layout.Set(text, Wrapping, width);
        Assert.Equal(expected, string.Join('|', Lines(text)));
    }

    [Fact]
    public void BalancedLinesAreOfEvenLength()
    {
        _layout.Set(Sentence, Wrapping, 1000);
        // The width must be kept here, as the next Set replaces it.
        float raggedWidth = _layout.Width;
        Assert.Equal(2, _layout.Lines.Length);
        _layout.Set(Sentence, Wrapping with { IsBalanced = true }, 1000);
        Assert.Equal(2, _layout.Lines.Length);
        Assert.True(_layout.Width < raggedWidth - 20);
        // The limits are about each other's inverse (1 / .85 = 1.18), so either line may be the
        // longer one.
        Assert.InRange(_layout.Lines[1].Width / _layout.Lines[0].Width, .85f, 1.18f);
    }

    [Fact]
    public void ABoxOfTheMeasuredSizeHoldsTheText()
    {
        for (float size = 10; size < 80; size += .37f)
        {
            // The low SmallestSize permits shrinking, so a rounding error in the measured size
            // would show as a smaller text or a second line.
            var style = Wrapping with { Size = size, SmallestSize = 5 };
            _layout.Set(Sentence, style);
            Assert.Single(_layout.Lines.ToArray());
            _layout.Set(Sentence, style, _layout.Width, _layout.Height);
            Assert.Equal((1, size), (_layout.Lines.Length, _layout.Size));
        }
    }

    [Theory]
    [InlineData("Play", false, 400, 60, 52, 52)]
    [InlineData("A much longer title", false, 400, 60, 30, 42)]
    [InlineData("A much longer title", false, 100, 60, 24, 24)]
    [InlineData("Play", false, 400, 40, 39, 40)]
    [InlineData(Sentence, true, 530, 150, 33, 38)]
    [InlineData("Unbreakable", true, 200, 500, 30, 36)]
    public void TextsShrinkIntoTheirBox(string text, bool wraps, float width, float height, float least, float most)
    {
        // The size goes from 52 down to 24 at most; the third case stops there although the title
        // is still too wide. Only the width is compared with the box afterwards: lines are 1.35 *
        // 52 = 70.2 apart at full size, yet "Play" keeps that size in a box 60 high.
        _layout.Set(text, new TextStyle(Stack, 52) { SmallestSize = 24, Wraps = wraps }, width, height);
        Assert.InRange(_layout.Size, least, most);
        Assert.True(_layout.Width <= width + .1f || _layout.Size == 24);
        Assert.True(wraps || _layout.Lines.Length == 1);
    }

    [Theory]
    [InlineData(TextOverflow.Show, 3, false)]
    [InlineData(TextOverflow.Cut, 2, false)]
    [InlineData(TextOverflow.Dots, 2, true)]
    public void WhatDoesNotFitFollowsTheRule(TextOverflow rule, int lines, bool hasDots)
    {
        foreach (var (wraps, width, height) in new[] { (true, 530f, 90f), (false, 300f, 40f) })
        {
            _layout.Set(Sentence, Wrapping with { Wraps = wraps, Overflow = rule }, width, height);
            Assert.Equal(wraps ? lines : 1, _layout.Lines.Length);
            Assert.Equal(hasDots, _layout.Glyphs[^1].Glyph == Face.GlyphOf('…'));
            // Only Show without wrapping reports a line wider than the box; wrapping and both
            // other rules keep within it.
            Assert.Equal(rule != TextOverflow.Show || wraps, _layout.Width <= width);
            // The dots must fit as a whole, so their advance at size 34 is added to their pen.
            Assert.True(!hasDots || _layout.Glyphs[^1].Pen.X + Face.AdvanceOf(_layout.Glyphs[^1].Glyph) * 34 <= width + .1f);
        }
    }

    /// <summary>
    /// A closing tag brings back the colour around it, and a colour that isn't closed lasts to the
    /// end: 1, 2, 1. Unknown tags, a closing tag without an opening one and a colour that can't be
    /// read stay as text; null stands for no colours.
    /// </summary>
    [Theory]
    [InlineData("a<color=#3ca74b>b</color>c", "abc", "-1-")]
    [InlineData("<color=#3ca74b>a<color=#F93D7480>b</color>c", "abc", "121")]
    [InlineData("a <b> </color> <color=red> 1<2", "a<b></color><color=red>1<2", null)]
    public void TagsColourAndWhatIsNoneIsShown(string text, string shown, string? colours)
    {
        _layout.Set(text, Wrapping);
        var (characters, tints) = (new StringBuilder(), new StringBuilder());
        foreach (var glyph in _layout.Glyphs)
        {
            characters.Append(text[glyph.Index]);
            tints.Append(glyph.Colour is not { } tint ? '-' : tint == Colour.Parse("#3ca74b") ? '1' : tint.A == 0x80 ? '2' : '?');
        }

        Assert.Equal(shown, characters.ToString());
        Assert.Equal(colours ?? new string('-', shown.Length), tints.ToString());
        _layout.Set(text, Wrapping with { HasTags = false });
        Assert.Equal(text.Replace(" ", ""), string.Concat(_layout.Glyphs.ToArray().Select(glyph => text[glyph.Index])));
    }

    [Fact]
    public void TheMiddleOfTheCapitalsIsTheMiddleOfTheBox()
    {
        var style = new TextStyle(Stack, 52) { Horizontal = HorizontalAlignment.Centre, Vertical = VerticalAlignment.Middle };
        // In the height of 40 the text is taller than its box and must still be centred, not
        // pushed to an edge.
        foreach (float height in new[] { 124f, 40f })
        {
            _layout.Set("Play", style, 400, height);
            var line = _layout.Lines[0];
            // Half the capital height above the baseline lies the middle of the letters, which
            // must be at minus half the box.
            Assert.Equal(-height / 2, line.Baseline + Face.Heights.Capital * 52 / 2, .01f);
            Assert.Equal(200, line.Left + line.Width / 2, .01f);
        }

        _layout.Set("Play\nit", style with { Horizontal = HorizontalAlignment.Right, Vertical = VerticalAlignment.Bottom }, 400, 300);
        Assert.Equal(400, _layout.Lines[1].Left + _layout.Lines[1].Width, .01f);
        Assert.Equal(1.35f * 52, _layout.Lines[0].Baseline - _layout.Lines[1].Baseline, .01f);
        Assert.Equal(2 * 1.35f * 52, _layout.Height, .01f);
    }

    [Fact]
    public void LettersAreFittedToTheirNeighbours()
    {
        int left = Face.GlyphOf('A'), right = Face.GlyphOf('V');
        // One pair, A before V, is moved by -512 units, a quarter of the font's 2048 units to the
        // em. V before A isn't listed, so the width shrinks by .25 em only once.
        byte[] pairs = Words(0, 1, /* subtable */ 0, 20, 1, 1, 0, 0, 0, /* pair */ left, right, -512);
        var kerned = new FontStack(new FontFace("kern", With("kern", pairs, insteadOf: "GPOS")));
        _layout.Set("AVA", new TextStyle(kerned, 100));
        Assert.Equal(100 * (Face.AdvanceOf(left) * 2 + Face.AdvanceOf(right) - .25f), _layout.Width, .01f);

        // The letters in the middle share a glyph.
        _layout.Set("office", Wrapping);
        // Indexes 2 and 3 are absent, as the glyph at 1 draws "ffi".
        Assert.Equal([0, 1, 4, 5], _layout.Glyphs.ToArray().Select(glyph => glyph.Index));
    }

    [Fact]
    public void MarksSitOnTheCharacterBeforeThem()
    {
        _layout.Set("x\u0302\u0323i", Wrapping);
        var areas = _layout.Glyphs.ToArray().Select(glyph => (glyph.Pen + Face.BoundsOf(glyph.Glyph).Corner * 34, glyph.Pen + Face.BoundsOf(glyph.Glyph).End * 34)).ToArray();
        // The dot below comes before the hat although the text has them the other way round: marks
        // below are sorted before marks above.
        var (letter, dot, hat, next) = (areas[0], areas[1], areas[2], areas[3]);
        // Item1 is the lower left corner and Item2 the upper right one. Both marks must be centred
        // on the letter, one clear below it and one clear above.
        Assert.All([dot, hat], mark => Assert.Equal((letter.Item1.X + letter.Item2.X) / 2, (mark.Item1.X + mark.Item2.X) / 2, 1.5f));
        Assert.True(dot.Item2.Y < letter.Item1.Y && letter.Item2.Y < hat.Item1.Y);
        Assert.True(letter.Item2.X < next.Item1.X);
    }

    [Fact]
    public void NoCharacterFails()
    {
        var text = new StringBuilder();
        for (int character = 0; character <= 0x10FFFF; character++)
        {
            // ConvertFromUtf32 throws for surrogates, so these are added as single units.
            text.Append(character is >= 0xD800 and < 0xE000 ? ((char)character).ToString() : char.ConvertFromUtf32(character));
            if (text.Length > 4000)
            {
                _layout.Set(text.ToString(), Wrapping with { IsBalanced = true }, 300);
                Assert.NotEqual(0, _layout.Lines.Length);
                text.Clear();
            }
        }
    }

    [Fact]
    public void SettingATextAgainAllocatesNothing()
    {
        var style = Wrapping with { IsBalanced = true, SmallestSize = 20, Overflow = TextOverflow.Dots };
        const string text = Sentence + " <color=#3ca74b>e\u0301</color> 点击 <quad name=coin size=30 width=1 />";
        // The first Set may allocate what the layout keeps for later; only the calls after it are
        // measured.
        _layout.Set(text, style, 300, 120);
        Assert.Equal(0, Allocations.Measure(() =>
        {
            for (int i = 0; i < 100; i++)
            {
                // The changing width makes each call lay the text out anew, so an answer kept from
                // the last call can't pass the test.
                _layout.Set(text, style, 300 + i, 120);
            }
        }));
    }

    /// <summary>
    /// A line runs from its first glyph's character to its last one's, so blanks at its ends drop
    /// out and a line without glyphs gives an empty string.
    /// </summary>
    private IEnumerable<string> Lines(string text)
    {
        foreach (var line in _layout.Lines.ToArray())
        {
            var glyphs = _layout.Glyphs[line.Glyphs];
            yield return glyphs.IsEmpty ? "" : text[glyphs[0].Index..(glyphs[^1].Index + 1)];
        }
    }
}
