using System.Numerics;

namespace Velmora.Decoration.Shadows;

/// <summary>Cuts polygons to the box of a projector, a cube of side 1 around its middle.</summary>
public static class PolygonUtils
{
    private static readonly Plane[] Sides =
    [
        new(1, 0, 0, .5f), new(-1, 0, 0, .5f),
        new(0, 1, 0, .5f), new(0, -1, 0, .5f),
        new(0, 0, 1, .5f), new(0, 0, -1, .5f),
    ];

    public static Vector3[] Clip(params Vector3[] poly)
    {
        // Most triangles lie wholly outside or inside.
        Vector3 low = poly[0], high = poly[0];
        foreach (var corner in poly)
        {
            (low, high) = (Vector3.Min(low, corner), Vector3.Max(high, corner));
        }

        Vector3 near = new(-.5f), far = new(.5f);
        return Vector3.LessThanOrEqualAny(high, near) || Vector3.GreaterThanOrEqualAny(low, far) ? []
            : Vector3.GreaterThanAll(low, near) && Vector3.LessThanAll(high, far) ? poly
            : Sides.Aggregate(poly, Clip);
    }

    private static Vector3[] Clip(Vector3[] poly, Plane plane)
    {
        var kept = new List<Vector3>(poly.Length + 1);
        for (int i = 0; i < poly.Length; i++)
        {
            Vector3 a = poly[i], b = poly[(i + 1) % poly.Length];
            float here = Plane.DotCoordinate(plane, a), there = Plane.DotCoordinate(plane, b);
            if (here > 0)
            {
                kept.Add(a);
            }

            if (here > 0 != there > 0)
            {
                kept.Add(Vector3.Lerp(a, b, here / (here - there)));
            }
        }

        return [.. kept];
    }
}
