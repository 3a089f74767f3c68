/*
 * Flattens the indexed geometry of several pieces into one list of separate triangles, moved from
 * the room into a decal's space, which CoroutineRenderer then works through in batches.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Ostrel.Models;

namespace Velmora.Decoration.Shadows;

public static class MeshUtils
{
    /// <summary>In the projector's space. On a worker.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static List<Triangle> GetTriangles(IReadOnlyList<Piece> pieces, Matrix4x4 worldToDecal)
    {
        // Three indices make a triangle, so the list has its final capacity from the start and
        // needn't grow; without pieces it is empty.
        var found = new List<Triangle>(pieces.Sum(static piece => piece.Geometry.Triangles.Length / 3));
        foreach (var piece in pieces)
        {
            var corners = piece.Geometry.Corners;
            var triangles = piece.Geometry.Triangles;
            for (int i = 0; i < triangles.Length; i += 3)
            {
                found.Add(new Triangle(
                    Vector3.Transform(corners[triangles[i]].Position, worldToDecal),
                    Vector3.Transform(corners[triangles[i + 1]].Position, worldToDecal),
                    Vector3.Transform(corners[triangles[i + 2]].Position, worldToDecal)));
            }
        }

        return found;
    }
}
