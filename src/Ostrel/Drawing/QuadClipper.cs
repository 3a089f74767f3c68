/*
 * Cuts a quad of four vertices to a ClipShape and writes the rest as quads again. The shape's
 * clear part is cut first, its fading part right behind it in the same buffer, where the inks are
 * then dimmed by height. Each cut drops what lies outside, copies what lies inside, moves the
 * corners of upright quads and trims turned ones side by side. Position, source and ink at new
 * corners come from Mix.
 */
using System.Numerics;
using Ostrel.Scenes;

namespace Ostrel.Drawing;

/// <summary>Cuts quads to a rectangle, so that what scrolls needs no draw call of its own.</summary>
internal static class QuadClipper
{
    /// <summary>A quad that loses all four corners has eight new ones: that takes three quads, below a soft edge and in it.</summary>
    public const int MostVertices = 24;

    /// <summary>
    /// Corners on the border count as inside.
    /// </summary>
    public static bool IsInside(ReadOnlySpan<Vertex> vertices, Area area)
    {
        var (low, high) = (area.Corner, area.End);
        foreach (ref readonly var vertex in vertices)
        {
            var place = vertex.Position;
            if (place.X < low.X || place.Y < low.Y || place.X > high.X || place.Y > high.Y)
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>Writes what is left of a quad as quads and returns the number of their vertices.</summary>
    public static int Cut(ReadOnlySpan<Vertex> quad, in ClipShape clip, Span<Vertex> result)
    {
        int clear = Cut(quad, clip.Clear, result);
        var fading = result.Slice(clear, Cut(quad, clip.Fading, result[clear..]));
        foreach (ref var vertex in fading)
        {
            // Mixing from nothing scales colours and alpha together, as inks multiplied by alpha
            // need it. With a fade from 100 to 120, a corner at 115 keeps (120 - 115) / 20 = a
            // quarter.
            vertex.Ink = Ink.Lerp(default, vertex.Ink, clip.GetOpacity(vertex.Position.Y));
        }

        return clear + fading.Length;
    }

    private static int Cut(ReadOnlySpan<Vertex> quad, Area area, Span<Vertex> result)
    {
        var low = Vector2.Min(Vector2.Min(quad[0].Position, quad[1].Position), Vector2.Min(quad[2].Position, quad[3].Position));
        var high = Vector2.Max(Vector2.Max(quad[0].Position, quad[1].Position), Vector2.Max(quad[2].Position, quad[3].Position));
        bool isOutside = high.X <= area.Corner.X || high.Y <= area.Corner.Y || low.X >= area.End.X || low.Y >= area.End.Y;
        // Quads that only touch the area, or have no width or height, leave nothing. CutUpright
        // relies on this, as it divides by the lengths of two edges.
        if (isOutside || area.IsEmpty || low.X >= high.X || low.Y >= high.Y)
        {
            return 0;
        }

        if (Vector2.Max(low, area.Corner) == low && Vector2.Min(high, area.End) == high)
        {
            quad.CopyTo(result);
            return 4;
        }

        return IsUpright(quad) ? CutUpright(quad, area, result) : CutTurned(quad, area, result);
    }

    private static bool IsUpright(ReadOnlySpan<Vertex> quad)
    {
        var (a, b, c, d) = (quad[0].Position, quad[1].Position, quad[2].Position, quad[3].Position);
        // The first edge may run sideways or up, so quarter turns and mirrored quads pass, too.
        // The comparison is exact; a quad that is slightly off goes to CutTurned, which can cut it
        // as well.
        return (a.Y == b.Y && b.X == c.X && c.Y == d.Y && d.X == a.X) || (a.X == b.X && b.Y == c.Y && c.X == d.X && d.Y == a.Y);
    }

    /// <summary>Moves the corners inwards; source and ink follow.</summary>
    private static int CutUpright(ReadOnlySpan<Vertex> quad, Area area, Span<Vertex> result)
    {
        var origin = quad[0].Position;
        Vector2 first = quad[1].Position - origin, second = quad[3].Position - origin;
        for (int i = 0; i < 4; i++)
        {
            // Each corner is pulled into the area, then expressed as shares of the two edges that
            // leave the first corner. If the first edge runs from x = 0 to 10 and the area begins
            // at 4, that corner gets along = 0.4, and its source moves by the same share.
            var way = Vector2.Clamp(quad[i].Position, area.Corner, area.End) - origin;
            float along = Vector2.Dot(way, first) / first.LengthSquared(), across = Vector2.Dot(way, second) / second.LengthSquared();
            result[i] = Mix(Mix(quad[0], quad[1], along), Mix(quad[3], quad[2], along), across);
        }

        return 4;
    }

    private static int CutTurned(ReadOnlySpan<Vertex> quad, Area area, Span<Vertex> result)
    {
        // Each of the four sides can add one corner to a convex outline, so eight places are
        // enough for four corners.
        Span<Vertex> outline = stackalloc Vertex[8], next = stackalloc Vertex[8];
        quad.CopyTo(outline);
        int count = 4;
        for (int side = 0; side < 4 && count > 0; side++)
        {
            int left = 0;
            for (int i = 0; i < count; i++)
            {
                var (from, to) = (outline[i], outline[(i + 1) % count]);
                float start = GetDepth(from.Position, area, side), end = GetDepth(to.Position, area, side);
                if (start >= 0)
                {
                    next[left++] = from;
                }

                // Only an edge that truly crosses the side gets a new corner; one that lies
                // exactly on it was already kept above and isn't doubled. Depths of 3 and -1 put
                // the crossing at 3 / (3 + 1) = 0.75 of the way.
                if ((start > 0 && end < 0) || (start < 0 && end > 0))
                {
                    next[left++] = Mix(from, to, start / (start - end));
                }
            }

            count = left;
            next.CopyTo(outline);
        }

        int written = 0;
        // Fans out from the first corner, two triangles a quad. Where the last quad lacks a
        // corner, it repeats the final one: five corners give 0, 1, 2, 3 and 0, 3, 4, 4. Fewer
        // than three give nothing.
        for (int i = 1; i + 1 < count; i += 2)
        {
            result[written++] = outline[0];
            result[written++] = outline[i];
            result[written++] = outline[i + 1];
            result[written++] = outline[Math.Min(i + 2, count - 1)];
        }

        return written;
    }

    /// <summary>How far inside one side of the area a point lies.</summary>
    private static float GetDepth(Vector2 point, Area area, int side) => side switch
    {
        0 => point.X - area.Corner.X,
        1 => point.Y - area.Corner.Y,
        2 => area.End.X - point.X,
        _ => area.End.Y - point.Y,
    };

    /// <summary>
    /// Whatever isn't mixed here is taken over from the start vertex. Equal inks skip the mixing,
    /// so a plain quad keeps its exact colour.
    /// </summary>
    private static Vertex Mix(in Vertex start, in Vertex end, float share) => start with
    {
        Position = Vector2.Lerp(start.Position, end.Position, share),
        Source = Vector2.Lerp(start.Source, end.Source, share),
        Ink = start.Ink == end.Ink ? start.Ink : Ink.Lerp(start.Ink, end.Ink, share),
    };
}
