/*
 * Builds the tube as one grid, with sides around and rings along the smoothed path. The loop first
 * gives each ring two directions across the path; the grid's callback then places corners and
 * normals with them.
 */
using System.Numerics;

namespace Ostrel.Models.Shapes;

/// <summary>A circle moved along a smooth curve.</summary>
internal sealed class Tube(Vector3[] path, float radius, int sides) : IShape
{
    public void AddTo(Geometry geometry)
    {
        // Two points make a straight line and need no samples between; three give 2 * 6 + 1 = 13
        // rings.
        var curve = Spline.Draw(path, path.Length > 2 ? 6 : 1);
        var rings = new (Vector3 Right, Vector3 Up)[curve.Length];
        var right = Vector3.Zero;
        for (int i = 0; i < curve.Length; i++)
        {
            var along = Vector3.Normalize(curve[Math.Min(i + 1, curve.Length - 1)] - curve[Math.Max(i - 1, 0)]);
            if (i == 0)
            {
                // Any start will do that isn't nearly parallel to the path, or too little would be
                // left once the part along it is taken away.
                right = MathF.Abs(along.Y) < .9f ? Vector3.UnitY : Vector3.UnitX;
            }

            // Carried on from ring to ring, so that it doesn't twist.
            right = Vector3.Normalize(right - along * Vector3.Dot(right, along));
            rings[i] = (right, Vector3.Cross(along, right));
        }

        geometry.AddGrid(sides, curve.Length - 1, (side, ring) =>
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * side / sides);
            var normal = rings[ring].Right * cos + rings[ring].Up * sin;
            // The normal has length 1, so it also serves as the offset from the centre.
            return new Corner(curve[ring] + normal * radius, normal, new Vector2(side / (float)sides, ring));
        });
    }
}
