using System.Numerics;

namespace Velmora.Decoration.Shadows;

public static class DecalBuilder
{
    /// <summary>Whether a triangle faces the projector closely enough.</summary>
    public static bool Filter(in Triangle triangle, Decal decal)
    {
        var n = Vector3.Normalize(Vector3.Cross(triangle.V2 - triangle.V1, triangle.V3 - triangle.V1));
        return n.Z < 0 && MathF.Acos(Math.Clamp(-n.Z, -1, 1)) * 180 / MathF.PI <= decal.MaxAngle;
    }

    public static void AddTriangles(MeshBuilder builder, IEnumerable<Triangle> triangles)
    {
        foreach (var triangle in triangles)
        {
            if (PolygonUtils.Clip(triangle.V1, triangle.V2, triangle.V3) is { Length: > 0 } poly)
            {
                builder.AddPolygon(poly);
            }
        }
    }
}
