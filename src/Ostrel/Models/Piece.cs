using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Models.Baking;

namespace Ostrel.Models;

/// <summary>A model in its place. Its shape is worked out when it is first asked for, which is work for workers.</summary>
public sealed class Piece(string name, Model model, Matrix4x4 place, Surfaces surfaces)
{
    private readonly Lazy<(Geometry Geometry, Extent Extent)> _shape = new(() =>
    {
        var geometry = model.Build(surfaces, place);
        var extent = Extent.Nothing;
        foreach (ref var corner in geometry.Corners)
        {
            extent = extent.Include(corner.Position);
        }

        return (geometry, extent);
    });

    private PieceLight? _light;

    public string Name { get; } = name;

    public Geometry Geometry => _shape.Value.Geometry;

    public Extent Extent => _shape.Value.Extent;

    /// <summary>What <see cref="LightBaker"/> finds out for it.</summary>
    internal PieceLight Light => LazyInitializer.EnsureInitialized(ref _light, () => new PieceLight(Geometry, surfaces));

    /// <summary>How far a ray goes until it meets the front of one of its triangles.</summary>
    /// <param name="ray">The ray.</param>
    /// <param name="nearest">What lies farther away doesn't count; also the answer when it meets nothing.</param>
    public float Trace(Ray ray, float nearest = float.PositiveInfinity)
    {
        if (!Extent.IsHit(ray, nearest))
        {
            return nearest;
        }

        var corners = Geometry.Corners;
        var triangles = Geometry.Triangles;
        for (int i = 0; i < triangles.Length; i += 3)
        {
            var origin = corners[triangles[i]].Position;
            Vector3 right = corners[triangles[i + 1]].Position - origin, up = corners[triangles[i + 2]].Position - origin;
            var across = Vector3.Cross(ray.Direction, up);
            float facing = Vector3.Dot(right, across);
            if (facing <= 1e-12f)
            {
                continue;
            }

            // Where it meets the plane, in shares of the two edges.
            var way = ray.Start - origin;
            float u = Vector3.Dot(way, across);
            var side = Vector3.Cross(way, right);
            float v = Vector3.Dot(ray.Direction, side), distance = Vector3.Dot(up, side) / facing;
            if (u >= 0 && v >= 0 && u + v <= facing && distance >= 0 && distance < nearest)
            {
                nearest = distance;
            }
        }

        return nearest;
    }
}
