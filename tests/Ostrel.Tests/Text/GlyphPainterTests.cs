/*
 * Checks coloured glyphs: layers painted over one another, and the gradients that can fill them.
 * The layer test builds a font with its own colour tables, draws one glyph and reads single pixels
 * through PixelAt. The gradient tests need no font; they run from black to white, so that the X of
 * a colour tells how far along the gradient a place lies.
 */
using System.Numerics;
using Ostrel.Text;
using static Ostrel.Tests.Text.TestFonts;

namespace Ostrel.Tests.Text;

public class GlyphPainterTests
{
    /// <summary>
    /// The stops span 2, so 3.5 lies (3.5 - 1) / 2 = 1.25 spans in: rule 0 stays at 1, rule 1
    /// starts again at .25 and rule 2 turns back to .75.
    /// </summary>
    private static readonly ColourStop[] Stops = [new(1, 0xFF), new(3, 0xFFFFFFFF)];

    [Fact]
    public void LayersShowTheirColoursOneOnTheOther()
    {
        int glyph = Face.GlyphOf('A'), bar = Face.GlyphOf('l'), dash = Face.GlyphOf('-');
        byte[] layers = Words(0, 1, 0, 14, 0, 20, 2, /* glyph */ glyph, 0, 2, /* layers */ bar, 0, dash, 1);
        byte[] colours = Words(0, 2, 1, 2, 0, 14, 0, /* red */ 0, 0xFFFF, /* half of blue */ 0xFF00, 0x80);
        var face = new FontFace("layers", With("CPAL", colours, insteadOf: "GSUB", With("COLR", layers, insteadOf: "GPOS")));
        var bitmap = new GlyphPainter(static _ => null).Draw(new GlyphKey(face, glyph, 100, 0, 0, out _));
        var (low, high) = (Face.BoundsOf(bar).Centre * 100, Face.BoundsOf(dash).Centre * 100);

        // In turn: the bar alone near its foot, the crossing, where half of blue covers red, and
        // the dash alone. The last shows that colours are stored multiplied by their alpha.
        Assert.Equal([255, 0, 0, 255], PixelAt(bitmap, low with { Y = 5 }));
        Assert.Equal([127, 0, 128, 255], PixelAt(bitmap, low with { Y = high.Y }));
        Assert.Equal([0, 0, 128, 128], PixelAt(bitmap, new Vector2(Face.BoundsOf(dash).End.X * 100 - 3, high.Y)));
        // The bar has no layers of its own, so the painter gives an empty bitmap.
        Assert.Equal(0, new GlyphPainter(static _ => null).Draw(new GlyphKey(face, bar, 100, 0, 0, out _)).Width);
    }

    /// <summary>From black at 1 to white at 3.</summary>
    [Theory]
    [InlineData(1.5f, .25f, .25f, .25f)]
    [InlineData(3.5f, 1, .25f, .75f)]
    [InlineData(-1.5f, 0, .75f, .75f)]
    public void ColoursGoOnBeyondAGradientAsItsRuleSays(float place, float onwards, float again, float back) =>
        Assert.Equal([onwards, again, back], Enumerable.Range(0, 3).Select(rule => new ColourLine(Stops, rule).At(place).X));

    [Fact]
    public void GradientsRunStraightRoundAndInCircles()
    {
        var line = new ColourLine([new(0, 0xFF), new(1, 0xFFFFFFFF)], 0);
        // Lines of one colour run parallel to the third point's direction, here upwards, so only x
        // counts: 1 / 4.
        Assert.Equal(.25f, Gradient.Along(line, Vector2.Zero, new Vector2(4, 4), new Vector2(0, 1))(new Vector2(1, 9)).X, 1e-4f);
        // The distance is 2 and the radius grows from 1 to 5: (2 - 1) / 4.
        Assert.Equal(.25f, Gradient.Round(line, Vector2.One, 1, Vector2.One, 5)(new Vector2(1, 3)).X, 1e-4f);
        // Circles at both .25 and .75 pass through this place; the later one wins.
        Assert.Equal(.75f, Gradient.Round(line, Vector2.Zero, 1, new Vector2(4, 0), 1)(new Vector2(2, 0)).X, 1e-4f);
        // Straight below the centre is three quarters of a turn, counted anticlockwise from the
        // right.
        Assert.Equal(.75f, Gradient.Turning(line, Vector2.One, 0, MathF.Tau)(new Vector2(1, 0)).X, 1e-4f);
    }

    /// <summary>
    /// Glyph places have y upwards from the baseline while rows count downwards, hence the minus. A
    /// pixel takes four bytes.
    /// </summary>
    private static byte[] PixelAt(GlyphBitmap bitmap, Vector2 place)
    {
        int x = (int)place.X - bitmap.Left, y = (int)-place.Y - bitmap.Top;
        return bitmap.Pixels.Slice((y * bitmap.Width + x) * 4, 4).ToArray();
    }
}
