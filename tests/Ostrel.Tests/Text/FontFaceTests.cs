/*
 * Checks how FontFace reads font files, both sound and broken ones. The sound cases compare
 * outlines, bounds and character maps with the game's font; the others build variants with
 * TestFonts, whose With appends a table and points a directory entry at it. Broken files must
 * either be refused with an InvalidDataException or open and do no worse than draw odd glyphs.
 */
using System.Numerics;
using Ostrel.Text;
using static Ostrel.Tests.Text.TestFonts;

namespace Ostrel.Tests.Text;

public class FontFaceTests
{
    [Fact]
    public void EveryGlyphFillsTheBoundsThatTheFontStates()
    {
        var outline = new GlyphOutline();
        for (int character = 0x21; character < 0x2200; character++)
        {
            int glyph = Face.GlyphOf(character);
            if (glyph != FontFace.MissingGlyph)
            {
                Face.ReadOutline(glyph, outline);
                var (low, high) = (Vector2.Zero, Vector2.Zero);
                foreach (var point in outline.Points)
                {
                    // The first point replaces the zeros, as a glyph that doesn't touch the origin
                    // would otherwise seem to reach it. A glyph without points keeps them and must
                    // state empty bounds.
                    low = point == outline.Points[0] ? point.Place : Vector2.Min(low, point.Place);
                    high = point == outline.Points[0] ? point.Place : Vector2.Max(high, point.Place);
                }

                var bounds = Face.BoundsOf(glyph);
                Assert.True(Vector2.Distance(low, bounds.Corner) + Vector2.Distance(high, bounds.End) < .01f, $"U+{character:X4}");
            }
        }
    }

    [Fact]
    public void ACollectionGivesItsFirstFont()
    {
        var face = new FontFace("collection", AsCollection());
        Assert.Equal(Face.GlyphOf('g'), face.GlyphOf('g'));
        Assert.Equal(Face.BoundsOf(40), face.BoundsOf(40));
    }

    [Fact]
    public void CharactersAreFoundInEveryKindOfMap()
    {
        // The row starts at 'a' and holds three glyphs, so '`' and 'd' lie just outside it and
        // must give 0. Its length field is 0, so the face has to manage without it.
        byte[] row = Words(0, 1, 0, 3, 0, 12, /* format 6 */ 6, 0, 0, 'a', 3, 11, 12, 13);
        // Numbers of 32 bits are written as two words, high one first. A group counts up from its
        // first glyph: 'c' is 11 + 2 = 13.
        byte[] groups = Words(
            0, 1, 3, 10, 0, 12, /* format 12 */ 12, 0, 0, 40, 0, 0, 0, 2,
            /* a to c */ 0, 'a', 0, 'c', 0, 11, /* U+1F600 */ 1, 0xF600, 1, 0xF600, 0, 20);
        foreach (var (map, smile) in new[] { (row, 0), (groups, 20) })
        {
            var face = new FontFace("map", With("cmap", map));
            int[] characters = ['`', 'a', 'c', 'd', 0x1F600];
            Assert.Equal([0, 11, 13, 0, smile], characters.Select(face.GlyphOf));
        }
    }

    [Fact]
    public void WhatIsNoUsableFontIsRefusedInOneSentence()
    {
        Refuses([], "The font 'x' is damaged or no font.");
        Refuses("<html>not found</html>"u8.ToArray(), "The font 'x' is damaged or no font.");
        // The table directory at the front survives the cut, but it now points beyond the end of
        // the file.
        Refuses(Bytes[..60000], "The font 'x' is damaged or no font.");
        // Renaming the directory entry hides the table from the reader, while the rest of the file
        // stays sound.
        Refuses(With("SUBG", [0], insteadOf: "glyf"), "The font 'x' has no letters that can be drawn.");
        Refuses(With("SUBG", [0], insteadOf: "cmap"), "The font 'x' has no letters that can be drawn.");

        // Both constructors must give the same sentence; the one that takes a path gets the name
        // 'x' from the file name.
        static void Refuses(byte[] file, string message)
        {
            Assert.Equal(message, Assert.Throws<InvalidDataException>(() => new FontFace("x", file)).Message);
            string path = Path.Combine(Directory.CreateTempSubdirectory().FullName, "x.ttf");
            File.WriteAllBytes(path, file);
            Assert.Equal(message, Assert.Throws<InvalidDataException>(() => new FontFace(path)).Message);
            Directory.Delete(Path.GetDirectoryName(path)!, recursive: true);
        }
    }

    [Fact]
    public void ADamagedFontNeverDoesMoreHarmThanOddGlyphs()
    {
        // The fixed seed repeats the same damage in each run, so that a failure can be looked
        // into.
        var random = new Random(7);
        var rasteriser = new GlyphRasteriser();
        var layout = new TextLayout();
        int opened = 0;
        for (int round = 0; round < 300; round++)
        {
            // Bytes is a new copy each time, so damage neither piles up over the rounds nor
            // reaches the font that other tests share.
            byte[] file = Bytes;
            for (int i = 0; i < 400; i++)
            {
                // Four of the 400 changes fall into the first 400 bytes, where the header and the
                // table directory lie; the others may fall anywhere.
                file[random.Next(i < 4 ? 400 : file.Length)] = (byte)random.Next(256);
            }

            try
            {
                var face = new FontFace("damaged", file);
                opened++;
                layout.Set("AVATAR office e\u0301 שָׁלוֹם", new TextStyle(new FontStack(face), 20));
                for (int glyph = 0; glyph < 1200; glyph += 7)
                {
                    rasteriser.Draw(new GlyphKey(face, glyph, 20, 2, 0, out _));
                }
            }
            catch (InvalidDataException)
            {
                // Refusing it is as good.
            }
        }

        // If nearly all files were refused, layout and drawing would hardly be tried.
        Assert.InRange(opened, 20, 300);
    }

    [Fact]
    public void AGlyphThatContainsItselfStaysEmpty()
    {
        const int hasMore = 32;
        // A composite glyph (-1 contours) with two parts, both of them glyph 1, which is itself.
        // The flag on the first part announces the second.
        byte[] glyph = [.. Words(-1, 0, 0, 100, 100, hasMore, 1, 0, 0, 1, 0), .. new byte[10]];
        // Short places are stored halved. Glyph 0 runs from 0 to 0 and is empty, glyph 1 takes the
        // 32 bytes of the new glyph, and those after it are empty again.
        byte[] places = Words([.. Enumerable.Repeat(0, 2), .. Enumerable.Repeat(glyph.Length / 2, 1400)]);
        byte[] file = With("loca", places);
        var face = new FontFace("loop", Replace(file, glyph));
        var loop = new GlyphOutline();
        face.ReadOutline(1, loop);
        Assert.Empty(loop.Points);

        // The places count from the beginning of the glyphs, so the new one takes the place of the first ones.
        static byte[] Replace(byte[] file, byte[] glyph)
        {
            int entry = file.AsSpan().IndexOf("glyf"u8);
            int start = System.Buffers.Binary.BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(entry + 8));
            glyph.CopyTo(file, start);
            int head = System.Buffers.Binary.BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(file.AsSpan().IndexOf("head"u8) + 8));
            file[head + 51] = 0; // short places
            return file;
        }
    }
}
