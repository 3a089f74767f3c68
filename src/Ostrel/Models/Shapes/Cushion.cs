using System.Numerics;

namespace Ostrel.Models.Shapes;

/// <summary>A ball that may be nearly a box.</summary>
/// <param name="size">Its outer size.</param>
/// <param name="plan">How square it looks from above: 2 round, 9 nearly a box.</param>
/// <param name="side">The same from the side.</param>
/// <param name="segments">Cells along an edge of each of its six faces.</param>
internal sealed class Cushion(Vector3 size, float plan, float side, int segments) : IShape
{
    public void AddTo(Geometry geometry)
    {
        var half = size / 2;
        float[] lines = GetLines();
        foreach (var (outward, right, up) in CubeFace.All)
        {
            geometry.AddGrid(segments, segments, (i, j) =>
            {
                var direction = outward + right * lines[i] + up * lines[j];
                var (x, y, z) = (MathF.Abs(direction.X), MathF.Abs(direction.Y), MathF.Abs(direction.Z));
                float ring = MathF.Pow(x, plan) + MathF.Pow(z, plan);
                float scale = MathF.Pow(MathF.Pow(ring, side / plan) + MathF.Pow(y, side), -1 / side);
                float slope = ring > 1e-9f ? MathF.Pow(ring, side / plan - 1) : 0;
                var gradient = new Vector3(
                    MathF.Sign(direction.X) * slope * MathF.Pow(x, plan - 1),
                    MathF.Sign(direction.Y) * MathF.Pow(y, side - 1),
                    MathF.Sign(direction.Z) * slope * MathF.Pow(z, plan - 1));
                return new Corner(direction * scale * half, Vector3.Normalize(gradient / half), new Vector2(lines[i], lines[j]) * .3f);
            });
        }
    }

    /// <summary>Squarer ones need more points near their corners.</summary>
    private float[] GetLines()
    {
        bool isBall = plan + side < 5;
        float[] lines = new float[segments + 1];
        for (int i = 0; i <= segments; i++)
        {
            float t = 2f * i / segments - 1;
            lines[i] = isBall ? MathF.Tan(MathF.PI / 4 * t) : .45f * t + .55f * MathF.Sin(MathF.PI / 2 * t);
        }

        return lines;
    }
}
