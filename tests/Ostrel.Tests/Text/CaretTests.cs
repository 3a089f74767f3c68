/*
 * Checks that caret places, presses and marked ranges agree with the text they belong to. Each
 * test hands a text, a style and often a box to one TextLayout through Set and then asks it for
 * places, so an answer belongs to the latest Set. Indexes count the UTF-16 units of the whole
 * string, tags included. Places have y running upwards, so later lines lie lower.
 */
using System.Numerics;
using Ostrel.Scenes;
using Ostrel.Text;
using static Ostrel.Tests.Text.TestFonts;

namespace Ostrel.Tests.Text;

public class CaretTests
{
    /// <summary>
    /// No caret may stand inside the surrogate pair at 3, before the combining mark at 6, within
    /// the line break at 17 or among the joined code points from 19 to 23.
    /// </summary>
    private const string Mixed = "Hi \U0001F600e\u0301 you there\r\n\U0001F468\u200D\U0001F469 ok\n";

    private static readonly TextStyle Style = new(Stack, 30) { Wraps = true, HasTags = false };

    private readonly TextLayout _layout = new();

    [Fact]
    public void TheCaretStandsOnlyBetweenWholeCharacters()
    {
        _layout.Set(Mixed, Style, 150);
        int[] expected = [0, 1, 2, 3, 5, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 19, 24, 25, 26, 27, 28];
        var (forwards, backwards) = (new List<int> { 0 }, new List<int> { Mixed.Length });
        while (forwards[^1] < Mixed.Length)
        {
            forwards.Add(_layout.IndexAfter(forwards[^1]));
        }

        while (backwards[^1] > 0)
        {
            backwards.Add(_layout.IndexBefore(backwards[^1]));
        }

        backwards.Reverse();
        Assert.Equal(expected, forwards);
        Assert.Equal(expected, backwards);
        Assert.Equal((0, Mixed.Length), (_layout.IndexBefore(0), _layout.IndexAfter(Mixed.Length)));
        // Index 4 splits the surrogate pair, so it shows the caret of the next whole character, at
        // 5.
        Assert.Equal(_layout.CaretAt(5), _layout.CaretAt(4));
    }

    [Theory]
    [InlineData(HorizontalAlignment.Left)]
    [InlineData(HorizontalAlignment.Centre)]
    [InlineData(HorizontalAlignment.Right)]
    public void APressOnTheCaretFindsItsIndexAgain(HorizontalAlignment horizontal)
    {
        _layout.Set(Mixed, Style with { Horizontal = horizontal, Vertical = VerticalAlignment.Middle }, 150, 300);
        for (int index = 0; index < Mixed.Length; index = _layout.IndexAfter(index))
        {
            Assert.Equal(index, _layout.IndexAt(_layout.CaretAt(index).Centre));
        }

        // Far up and to the left comes before everything, far down and to the right behind
        // everything.
        Assert.Equal(0, _layout.IndexAt(new Vector2(-1000, 1000)));
        Assert.Equal(Mixed.Length, _layout.IndexAt(new Vector2(1000, -1000)));
    }

    [Fact]
    public void TheCaretMovesOnWithEachCharacterEvenABlankAtTheEnd()
    {
        _layout.Set("", Style, 200, 50);
        float before = _layout.CaretAt(0).Corner.X;
        foreach (string text in new[] { "a", "a ", "a  ", "a  b" })
        {
            _layout.Set(text, Style, 200, 50);
            float after = _layout.CaretAt(text.Length).Corner.X;
            Assert.True(after > before + 3);
            before = after;
        }

        float height = _layout.CaretAt(4).Corner.Y;
        _layout.Set("a  b\n", Style, 200, 50);
        // The break at 4 puts index 5 at the start of a new line, one step of 1.35 * 30 = 40.5
        // lower.
        Assert.Equal((0, height - 1.35f * 30), (_layout.CaretAt(5).Corner.X, _layout.CaretAt(5).Corner.Y));
    }

    [Fact]
    public void APartOfTheTextHasOneAreaInEachLine()
    {
        const string text = "read <color=#3ca74b>our whole privacy policy</color> first";
        int from = text.IndexOf("our"), to = text.IndexOf("</");
        _layout.Set(text, Style with { HasTags = true }, 250);
        var areas = new List<Area>();
        _layout.AddAreas(from, to, areas);
        Assert.Equal(2, areas.Count);
        // The width of 250 breaks the part once; the bottom of the upper area must meet the top of
        // the lower one.
        Assert.Equal(areas[0].Corner.Y, areas[1].End.Y, .01f);
        // A point slightly right of and above the pen lies within the glyph's area instead of on
        // its edge.
        Assert.All(_layout.Glyphs.ToArray(), glyph =>
            Assert.Equal(glyph.Colour != null, areas.Any(area => area.Contains(glyph.Pen + new Vector2(1, 5)))));
    }

    [Fact]
    public void ATagKeepsRoomForAPicture()
    {
        const string text = "You get <quad name=coin size=40 width=1.5 />now";
        int at = text.IndexOf('<');
        _layout.Set(text, Style with { HasTags = true });
        var areas = new List<Area>();
        _layout.AddAreas(at, at + 1, areas);
        // The width is size times width, 40 * 1.5 = 60, and the tag's first character stands for
        // the whole picture.
        Assert.Equal(60, Assert.Single(areas).Size.X, .01f);
        Assert.Equal(areas[0].End.X, _layout.CaretAt(text.IndexOf("now")).Corner.X, .01f);
    }
}
