/*
 * Finds a glyph's data through the table of places and adds its contours to an outline. TryRead
 * starts a count of parts, which TryAdd and TryAddParts share as they call each other for glyphs
 * made of other glyphs; plain glyphs go to ContourReader. New points come after those already
 * there, so a part can be moved by itself as the tail of the list. After a false the outline may
 * hold some points already.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Ostrel.Text;

/// <summary>Reads the outlines of a font's glyphs.</summary>
internal readonly struct GlyphReader(FontTable glyphs, FontTable places, bool hasLongPlaces, float unit)
{
    // Real glyphs need a fraction of it; a damaged one could name itself as its part.
    private const int MostParts = 256, MostPoints = 0x10000;

    /// <summary>The glyph's data; empty for one without an outline.</summary>
    public FontTable Find(int glyph) => hasLongPlaces
        ? glyphs.Part(places.Long(4 * glyph), places.Long(4 * glyph + 4))
        : glyphs.Part(2 * places.Unsigned(2 * glyph), 2 * places.Unsigned(2 * glyph + 2));

    /// <summary>Says false for a damaged glyph.</summary>
    public bool TryRead(int glyph, GlyphOutline outline)
    {
        int parts = 0;
        return TryAdd(glyph, outline, ref parts);
    }

    private bool TryAdd(int glyph, GlyphOutline outline, ref int parts)
    {
        var data = Find(glyph);
        if (data.Length == 0)
        {
            return true;
        }

        // The count runs over the whole tree, not its depth, so a glyph that names itself ends in
        // false. Blanks return earlier and don't count. A negative number of contours marks a
        // glyph made of parts.
        return ++parts <= MostParts && outline.Points.Count < MostPoints
            && (data.Signed(0) < 0 ? TryAddParts(data, outline, ref parts) : new ContourReader(data, unit).TryRead(outline));
    }

    private bool TryAddParts(FontTable data, GlyphOutline outline, ref int parts)
    {
        const int hasWords = 1, hasDistances = 2, hasScale = 8, hasMore = 32, hasTwoScales = 64, hasMatrix = 128;
        // Ten bytes of header come first: the number of contours and four bounds. Points before
        // whole belong to an enclosing glyph or to whatever the caller had there.
        int at = 10, flags, whole = outline.Points.Count;
        do
        {
            flags = data.Unsigned(at);
            int glyph = data.Unsigned(at + 2);
            bool isWide = (flags & hasWords) != 0, isDistance = (flags & hasDistances) != 0;
            // Read as signed even where they are numbers of points; the mask below undoes that:
            // byte 200 reads as -56, and -56 & 0xFF is 200 again.
            int first = isWide ? data.Signed(at + 4) : (sbyte)data.Byte(at + 4);
            int second = isWide ? data.Signed(at + 6) : (sbyte)data.Byte(at + 5);
            at += isWide ? 8 : 6;

            var (right, up) = (Vector2.UnitX, Vector2.UnitY);
            if ((flags & hasScale) != 0)
            {
                (right.X, up.Y) = (Fraction(at), Fraction(at));
                at += 2;
            }
            else if ((flags & hasTwoScales) != 0)
            {
                (right.X, up.Y) = (Fraction(at), Fraction(at + 2));
                at += 4;
            }
            else if ((flags & hasMatrix) != 0)
            {
                right = new Vector2(Fraction(at), Fraction(at + 2));
                up = new Vector2(Fraction(at + 4), Fraction(at + 6));
                at += 8;
            }

            int start = outline.Points.Count;
            // Reads past the end give 0 instead of failing, so only this comparison notices a
            // record that is cut off.
            if (at > data.Length || !TryAdd(glyph, outline, ref parts))
            {
                return false;
            }

            // Scaled before it is shifted: the distance itself is not scaled, and points that
            // shall meet are compared at their final size.
            Move(outline, start, right, up, Vector2.Zero);
            var shift = new Vector2(first, second) * unit;
            if (!isDistance)
            {
                // Two points that shall meet: one of what is there already, one of the new part.
                int mask = isWide ? 0xFFFF : 0xFF, there = whole + (first & mask), here = start + (second & mask);
                if (there >= start || here >= outline.Points.Count)
                {
                    return false;
                }

                shift = outline.Points[there].Place - outline.Points[here].Place;
            }

            Move(outline, start, Vector2.UnitX, Vector2.UnitY, shift);
        }
        while ((flags & hasMore) != 0);

        return true;

        // Fixed point with 14 bits after the point: 24576 gives 1.5.
        float Fraction(int place) => data.Signed(place) / 16384f;
    }

    private static void Move(GlyphOutline outline, int start, Vector2 right, Vector2 up, Vector2 shift)
    {
        // Changes the points in the list's own storage, so the list must not grow during the loop.
        foreach (ref var point in CollectionsMarshal.AsSpan(outline.Points)[start..])
        {
            point = point with { Place = right * point.Place.X + up * point.Place.Y + shift };
        }
    }
}
