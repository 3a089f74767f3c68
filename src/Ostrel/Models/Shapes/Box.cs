using System.Numerics;

namespace Ostrel.Models.Shapes;

/// <summary>A box with rounded edges, centred on the origin.</summary>
/// <param name="size">Its outer size.</param>
/// <param name="radius">Of its edges.</param>
/// <param name="bevelSteps">How finely the edges are cut.</param>
/// <param name="cell">The longest edge of a flat part.</param>
/// <param name="taper">
/// The share of its width and depth that is left at the top. The back stays upright, so that the box can stand at a wall.
/// </param>
internal sealed class Box(Vector3 size, float radius, int bevelSteps, float cell, Vector2 taper) : IShape
{
    public void AddTo(Geometry geometry)
    {
        var half = size / 2;
        float round = MathF.Min(radius, MathF.Min(half.X, MathF.Min(half.Y, half.Z)) * .999f);
        var core = half - new Vector3(round);
        foreach (var (outward, right, up) in CubeFace.All)
        {
            float halfWidth = MathF.Abs(Vector3.Dot(right, half)), halfHeight = MathF.Abs(Vector3.Dot(up, half));
            var face = outward * MathF.Abs(Vector3.Dot(outward, half));
            float[] columns = GetLines(halfWidth, round), rows = GetLines(halfHeight, round);
            geometry.AddGrid(columns.Length - 1, rows.Length - 1, (i, j) =>
            {
                // A point of the sharp box is pulled to the distance of the radius from the core; that direction is the normal.
                var sharp = face + right * columns[i] + up * rows[j];
                var nearest = Vector3.Clamp(sharp, -core, core);
                var normal = round > 0 ? Vector3.Normalize(sharp - nearest) : outward;
                var place = round > 0 ? nearest + normal * round : sharp;
                return new Corner(place, normal, new Vector2(columns[i] + halfWidth, rows[j] + halfHeight));
            });
        }

        if (taper != Vector2.One)
        {
            Taper(geometry.Corners);
        }
    }

    private void Taper(Span<Corner> corners)
    {
        float slopeX = (taper.X - 1) / size.Y, slopeZ = (taper.Y - 1) / size.Y;
        foreach (ref var corner in corners)
        {
            var (p, n) = (corner.Position, corner.Normal);
            float up = p.Y / size.Y + .5f, fromBack = p.Z + size.Z / 2;
            float scaleX = 1 + (taper.X - 1) * up, scaleZ = 1 + (taper.Y - 1) * up;
            var (normalX, normalZ) = (n.X / scaleX, n.Z / scaleZ);
            corner.Normal = Vector3.Normalize(new Vector3(normalX, n.Y - p.X * slopeX * normalX - fromBack * slopeZ * normalZ, normalZ));
            corner.Position = new Vector3(p.X * scaleX, p.Y, fromBack * scaleZ - size.Z / 2);
        }
    }

    /// <summary>Even cells in the flat middle, and lines at the edges that make equal angles on the bevel.</summary>
    private float[] GetLines(float half, float round)
    {
        float flat = half - round;
        int bevels = round > 0 ? bevelSteps : 0, cells = Math.Max(1, (int)MathF.Ceiling(2 * flat / cell));
        float[] lines = new float[cells + 1 + 2 * bevels];
        for (int k = 0; k <= cells; k++)
        {
            lines[bevels + k] = -flat + 2 * flat * k / cells;
        }

        for (int k = 1; k <= bevels; k++)
        {
            float bevel = flat + round * MathF.Tan(MathF.PI / 4 * k / bevels);
            (lines[bevels - k], lines[bevels + cells + k]) = (-bevel, bevel);
        }

        return lines;
    }
}
