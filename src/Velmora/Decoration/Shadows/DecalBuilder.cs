/*
 * Keeps the triangles that face a decal's projector and clips them into polygons for a mesh, all
 * in the projector's space, where it looks along +Z.
 */
using System.Numerics;

namespace Velmora.Decoration.Shadows;

public static class DecalBuilder
{
    /// <summary>Whether a triangle faces the projector closely enough.</summary>
    public static bool Filter(in Triangle triangle, Decal decal)
    {
        var normal = Vector3.Cross(triangle.V2 - triangle.V1, triangle.V3 - triangle.V1);
        // At 60 degrees, -Z must be at least half the normal's length. A triangle without a
        // surface has a Z of 0 and drops out.
        return normal.Z < 0 && -normal.Z >= MathF.Cos(decal.MaxAngle * MathF.PI / 180) * normal.Length();
    }

    public static void AddTriangles(MeshBuilder builder, ReadOnlySpan<Triangle> triangles)
    {
        Span<Vector3> poly = stackalloc Vector3[PolygonUtils.MostCorners];
        foreach (ref readonly var triangle in triangles)
        {
            (poly[0], poly[1], poly[2]) = (triangle.V1, triangle.V2, triangle.V3);
            int count = PolygonUtils.Clip(poly, 3);
            if (count > 0)
            {
                builder.AddPolygon(poly[..count]);
            }
        }
    }
}
