using System.Numerics;

namespace Velmora.Decoration.Shadows;

/// <summary>Cuts polygons to the box of a projector, a cube of side 1 around its middle.</summary>
public static class PolygonUtils
{
    /// <summary>Room for what six cuts can make of a triangle, even if its corners are rounded badly.</summary>
    public const int MostCorners = 32;

    private static readonly Plane[] Sides =
    [
        new(1, 0, 0, .5f), new(-1, 0, 0, .5f),
        new(0, 1, 0, .5f), new(0, -1, 0, .5f),
        new(0, 0, 1, .5f), new(0, 0, -1, .5f),
    ];

    /// <param name="poly">Its corners, with room for <see cref="MostCorners"/>. What is left of it takes their place.</param>
    /// <param name="count">How many corners it has.</param>
    /// <returns>How many are left.</returns>
    public static int Clip(Span<Vector3> poly, int count)
    {
        // Most triangles lie wholly outside or inside.
        Vector3 low = poly[0], high = poly[0];
        for (int i = 1; i < count; i++)
        {
            (low, high) = (Vector3.Min(low, poly[i]), Vector3.Max(high, poly[i]));
        }

        Vector3 near = new(-.5f), far = new(.5f);
        if (Vector3.LessThanOrEqualAny(high, near) || Vector3.GreaterThanOrEqualAny(low, far))
        {
            return 0;
        }

        if (Vector3.GreaterThanAll(low, near) && Vector3.LessThanAll(high, far))
        {
            return count;
        }

        foreach (var side in Sides)
        {
            count = Clip(poly, count, side);
        }

        return count;
    }

    private static int Clip(Span<Vector3> poly, int count, Plane side)
    {
        Span<Vector3> before = stackalloc Vector3[MostCorners];
        poly[..count].CopyTo(before);
        int kept = 0;
        for (int i = 0; i < count; i++)
        {
            Vector3 a = before[i], b = before[i + 1 < count ? i + 1 : 0];
            float here = Plane.DotCoordinate(side, a), there = Plane.DotCoordinate(side, b);
            if (here > 0)
            {
                poly[kept++] = a;
            }

            if (here > 0 != there > 0)
            {
                poly[kept++] = Vector3.Lerp(a, b, here / (here - there));
            }
        }

        return kept;
    }
}
