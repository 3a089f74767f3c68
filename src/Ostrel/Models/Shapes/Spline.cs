/*
 * Samples a curve through given points, stretch by stretch, giving SmoothPath.Interpolate the
 * neighbours on both sides.
 */
using System.Numerics;
using Ostrel.Animation;

namespace Ostrel.Models.Shapes;

internal static class Spline
{
    /// <summary>A smooth curve through all points, with <paramref name="steps"/> samples from one to the next.</summary>
    public static Vector3[] Draw(ReadOnlySpan<Vector3> points, int steps)
    {
        // Four points with 6 steps give 3 * 6 + 1 = 19 samples. At least one point is needed.
        var curve = new Vector3[(points.Length - 1) * steps + 1];
        for (int i = 0; i + 1 < points.Length; i++)
        {
            // At either end the end point itself stands in for the missing neighbour.
            Vector3 before = points[Math.Max(0, i - 1)], from = points[i];
            Vector3 to = points[i + 1], after = points[Math.Min(points.Length - 1, i + 2)];
            for (int k = 0; k < steps; k++)
            {
                curve[i * steps + k] = SmoothPath.Interpolate(before, from, to, after, k / (float)steps);
            }
        }

        curve[^1] = points[^1];
        return curve;
    }
}
