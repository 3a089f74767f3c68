/*
 * Merges the corners of a geometry into points and ties these together along the edges of the
 * triangles, so that light can be evened out across them. Points leads from a corner to its point,
 * Corners back to the first corner found there. Light arrays have one entry for each point, in the
 * order of Corners. The threads are fixed after construction, and Smooth changes only the array it
 * is given.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Ostrel.Models.Baking;

/// <summary>
/// The points of a surface at which light is measured, and how they hang together. Corners of equal place and normal are one
/// point. Otherwise the border of every grid would show.
/// </summary>
internal sealed class LightWeb
{
    private const int SmoothingPasses = 3;

    private readonly (int A, int B, float Weight)[] _threads;
    private readonly float[] _weights;

    public LightWeb(Geometry geometry)
    {
        // The order counts: FindPoints fills Points and yields the number of points, and Connect
        // needs both.
        Points = new int[geometry.Corners.Length];
        Corners = FindPoints(geometry);
        _threads = new (int, int, float)[geometry.Triangles.Length];
        _weights = new float[Corners.Length];
        Connect(geometry);
    }

    /// <summary>The point of each corner.</summary>
    public int[] Points { get; }

    /// <summary>One corner of each point.</summary>
    public int[] Corners { get; }

    /// <summary>Evens out the grain that the cells leave.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Smooth(Vector3[] light)
    {
        var sums = new Vector3[light.Length];
        for (int pass = 0; pass < SmoothingPasses; pass++)
        {
            // Sums are gathered before any light changes, so the order of the threads gives no
            // point an advantage.
            foreach (var (a, b, weight) in _threads)
            {
                sums[a] += light[b] * weight;
                sums[b] += light[a] * weight;
            }

            for (int i = 0; i < light.Length; i++)
            {
                // Two fifths stay, three fifths come from the weighted mean of the neighbours. A
                // point without threads keeps its light, which also avoids a division by 0.
                light[i] = _weights[i] > 0 ? light[i] * .4f + sums[i] * (.6f / _weights[i]) : light[i];
                sums[i] = Vector3.Zero;
            }
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private int[] FindPoints(Geometry geometry)
    {
        var points = new List<int>(Points.Length);
        var known = new Dictionary<long, int>(Points.Length);
        for (int i = 0; i < Points.Length; i++)
        {
            ref var corner = ref geometry.Corners[i];
            var (place, normal) = (corner.Position * 1000, corner.Normal * 3.3f);
            // Places count in millimetres, normals in steps of 1/3.3, from -3 to 3. The key takes
            // 3 × 14 + 3 × 3 = 51 bits. Places repeat after 16.384 m, so a piece must be smaller
            // than that.
            long key = Round(place.X, 14) << 37 | Round(place.Y, 14) << 23 | Round(place.Z, 14) << 9
                | Round(normal.X, 3) << 6 | Round(normal.Y, 3) << 3 | Round(normal.Z, 3);
            if (!known.TryGetValue(key, out int point))
            {
                known[key] = point = points.Count;
                points.Add(i);
            }

            Points[i] = point;
        }

        return [.. points];
    }

    /// <summary>
    /// The mask keeps the lowest bits, also of negative numbers: -1 in 3 bits becomes 7, apart from
    /// 0 to 3.
    /// </summary>
    private static long Round(float value, int bits) => (long)MathF.Round(value) & (1L << bits) - 1;

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Connect(Geometry geometry)
    {
        var corners = geometry.Corners;
        var triangles = geometry.Triangles;
        for (int i = 0; i < triangles.Length; i++)
        {
            // The third corner leads back to the first: i = 5 goes to 3.
            int a = triangles[i], b = triangles[i % 3 == 2 ? i - 2 : i + 1];
            // Short edges bind more strongly, but .02 limits the weight to 50; an edge of 8 cm
            // gets 10.
            float weight = 1 / (.02f + Vector3.Distance(corners[a].Position, corners[b].Position));
            _threads[i] = (Points[a], Points[b], weight);
            _weights[Points[a]] += weight;
            _weights[Points[b]] += weight;
        }
    }
}
