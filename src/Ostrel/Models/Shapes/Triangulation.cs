/*
 * Splits a flat outline into triangles by ear clipping. Cut repeatedly looks for a corner that
 * IsEar accepts, records it with its two neighbours and removes it from the outline. Convexity and
 * containment both rest on the sign of GetArea, which is why the outline must run
 * counter-clockwise.
 */
using System.Numerics;

namespace Ostrel.Models.Shapes;

internal static class Triangulation
{
    /// <summary>Cuts ears off a counter-clockwise outline until nothing is left.</summary>
    public static List<(int A, int B, int C)> Cut(Vector2[] outline)
    {
        // Holds indices into the outline, so the triangles refer to the original points however
        // many have been removed.
        var left = new List<int>(Enumerable.Range(0, outline.Length));
        var triangles = new List<(int, int, int)>();
        while (left.Count >= 3)
        {
            // An outline that crosses itself has none in the end; it is cut up all the same.
            int ear = 0;
            while (ear < left.Count && !IsEar(outline, left, ear))
            {
                ear++;
            }

            // Without an ear the search ends at left.Count, which becomes 0 here. Some corner goes
            // in every pass, so n points give n - 2 triangles and the loop ends.
            ear %= left.Count;

            triangles.Add(GetCorner(left, ear));
            left.RemoveAt(ear);
        }

        return triangles;
    }

    private static (int A, int B, int C) GetCorner(List<int> left, int i) =>
        (left[(i + left.Count - 1) % left.Count], left[i], left[(i + 1) % left.Count]);

    private static bool IsEar(Vector2[] outline, List<int> left, int i)
    {
        var (a, b, c) = GetCorner(left, i);
        // Corners that bend inwards or lie on a straight line are no ears.
        if (GetArea(outline, a, b, c) <= 1e-9f)
        {
            return false;
        }

        foreach (int p in left)
        {
            if (p != a && p != b && p != c
                && GetArea(outline, a, b, p) >= 0 && GetArea(outline, b, c, p) >= 0 && GetArea(outline, c, a, p) >= 0)
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>
    /// Twice the signed area: (0,0), (1,0), (0,1) gives 1, and the reverse order -1.
    /// </summary>
    private static float GetArea(Vector2[] outline, int a, int b, int c) =>
        (outline[b].X - outline[a].X) * (outline[c].Y - outline[a].Y) - (outline[b].Y - outline[a].Y) * (outline[c].X - outline[a].X);
}
