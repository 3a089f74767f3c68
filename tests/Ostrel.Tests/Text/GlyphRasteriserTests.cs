/*
 * Checks the pictures that GlyphRasteriser makes of plain and outlined letters, and the GlyphKey
 * that names them. Draw asks for a letter at pen 0; AreaOf adds up the coverage, one byte for each
 * pixel, so that a picture can be compared with the geometry of its shape. A bitmap's Left and Top
 * count from the pen on the baseline, with rows running downwards.
 */
using Ostrel.Text;
using static Ostrel.Tests.Text.TestFonts;

namespace Ostrel.Tests.Text;

public class GlyphRasteriserTests
{
    private readonly GlyphRasteriser _rasteriser = new();

    [Theory]
    [InlineData(10, 0)]
    [InlineData(33.3f, 5.25f)]
    [InlineData(200, 7.5f)]
    public void CoverageIsTheArea(float size, float pen)
    {
        // The letter l is a plain bar; its height lies on whole rows, its width is exact.
        int glyph = Face.GlyphOf('l');
        var bounds = Face.BoundsOf(glyph);
        var bitmap = _rasteriser.Draw(new GlyphKey(Face, glyph, size, 0, pen, out _));
        // The key keeps sizes in steps of 1/64, so 33.3 is drawn as 2131 / 64 = 33.296875.
        float size64 = MathF.Round(size * 64) / 64;
        // Rounding coverage to bytes costs a little in each row, so the tolerance grows with the
        // height.
        Assert.Equal(MathF.Round(bounds.End.Y * size64) * bounds.Size.X * size64, AreaOf(bitmap), bitmap.Height * .01f);
    }

    [Fact]
    public void LettersOfOneHeightEndOnOneRowWithSharpEdges()
    {
        for (float size = 9; size < 50; size += .7f)
        {
            int top = Draw('z', size).Top;
            foreach (char letter in "xvwzus")
            {
                var bitmap = Draw(letter, size);
                // Top equal to minus the height means that the picture ends on the baseline; the
                // curves of s and u may not spill into another row.
                Assert.Equal((top, -top), (bitmap.Top, bitmap.Height));
            }

            var z = Draw('z', size);
            // The middle of the first row and of the last one must be fully covered, not grey.
            Assert.Equal(255, z.Pixels[z.Width / 2]);
            Assert.Equal(255, z.Pixels[^(z.Width / 2)]);
        }
    }

    [Theory]
    [InlineData(3)]
    [InlineData(5.5f)]
    [InlineData(12)]
    public void AnOutlineGrowsEquallyToAllSidesWithRoundCorners(float reach)
    {
        var plain = Draw('l', 50);
        // Everything needed from the plain bar is read before the next Draw, so the test doesn't
        // rely on its pixels lasting.
        var (left, top, width, height) = (plain.Left, plain.Top, plain.Width, plain.Height);
        float area = AreaOf(plain);
        var grown = Draw('l', 50, reach);

        int margin = (int)MathF.Ceiling(reach);
        // The sides of the bar may lie between pixels, which gives them a pixel more of leeway
        // than the top, which lies on a whole row.
        Assert.InRange(left - grown.Left, margin - 1, margin + 1);
        Assert.InRange(top - grown.Top, margin, margin + 1);
        Assert.Equal(255, grown.Pixels[grown.Height / 2 * grown.Width + grown.Width / 2]);

        // A rectangle grown by a round pen: its area, a strip along each side, and a full circle for the corners.
        float barWidth = area / height;
        Assert.Equal(area + 2 * reach * (barWidth + height) + MathF.PI * reach * reach, AreaOf(grown), area * .01f);
    }

    [Fact]
    public void ABlankIsEmptyAndAMissingCharacterAHollowBox()
    {
        Assert.Equal(0, Draw(' ', 40).Width);
        var box = _rasteriser.Draw(new GlyphKey(Face, FontFace.MissingGlyph, 40, 0, 0, out _));
        int middle = box.Height / 2 * box.Width;
        // The centre of the middle row is empty, and its second pixel lies on the stroke.
        Assert.Equal((0, 255), (box.Pixels[middle + box.Width / 2], box.Pixels[middle + 1]));
    }

    [Fact]
    public void APlaceBetweenPixelsIsPartOfThePicture()
    {
        var key = new GlyphKey(Face, Face.GlyphOf('l'), 30, 0, -2.74f, out int column);
        // -2.74 rounds down to column -3 and leaves .26, which is kept as .25.
        Assert.Equal((-3, .25f), (column, key.Shift));
        // Nearly the same size and shift give an equal key, so one picture can serve both; the
        // whole column stays out of it.
        Assert.Equal(key, new GlyphKey(Face, Face.GlyphOf('l'), 30.001f, 0, 100.26f, out column));
        Assert.Equal(100, column);
    }

    private GlyphBitmap Draw(char letter, float size, float reach = 0) =>
        _rasteriser.Draw(new GlyphKey(Face, Face.GlyphOf(letter), size, reach, 0, out _));

    private static float AreaOf(GlyphBitmap bitmap)
    {
        float area = 0;
        foreach (byte alpha in bitmap.Pixels)
        {
            area += alpha / 255f;
        }

        return area;
    }
}
