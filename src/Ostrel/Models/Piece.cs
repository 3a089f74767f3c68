using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Models.Baking;

namespace Ostrel.Models;

/// <summary>A part of a room that is lit, drawn and exchanged as one.</summary>
public sealed class Piece
{
    public Piece(string name, Geometry geometry)
    {
        (Name, Geometry) = (name, geometry);
        Extent = Extent.Nothing;
        foreach (ref var corner in geometry.Corners)
        {
            Extent = Extent.Include(corner.Position);
        }
    }

    public string Name { get; }

    public Geometry Geometry { get; }

    public Extent Extent { get; }

    /// <summary>What <see cref="LightBaker"/> found out for it.</summary>
    internal PieceLight? Light { get; set; }

    /// <summary>Changes with the baked light.</summary>
    public int LightVersion => Light?.Version ?? 0;

    /// <summary>The baked light of a corner, linear.</summary>
    public Vector3 GetLight(int corner) => Light == null ? Vector3.One : Light.Ambient[Light.Web.Points[corner]];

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
