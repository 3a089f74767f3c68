using System.Numerics;
using System.Runtime.CompilerServices;
using Ostrel.Drawing;

namespace Ostrel.Models;

/// <summary>
/// Makes meshes of a piece, one for each pattern on it. Materials and light travel in the corners: the ink holds the colour and
/// the finish, the extra numbers the baked light and the pattern's second colour.
/// </summary>
internal static class MeshMaker
{
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static List<(Pattern Pattern, Mesh Mesh)> Make(Piece piece, Surfaces surfaces)
    {
        var corners = piece.Geometry.Corners;
        var numbers = new int[corners.Length];
        var groups = new List<(Pattern Pattern, List<int> Corners, List<ushort> Triangles)>();
        int group = 0;
        foreach (int index in piece.Geometry.Triangles)
        {
            if (numbers[index] == 0)
            {
                var pattern = surfaces[corners[index].Material].Pattern;
                if (groups.Count == 0 || groups[group].Pattern != pattern)
                {
                    group = groups.FindIndex(one => one.Pattern == pattern);
                    if (group < 0)
                    {
                        group = groups.Count;
                        groups.Add((pattern, [], []));
                    }
                }

                groups[group].Corners.Add(index);
                numbers[index] = groups[group].Corners.Count;
            }

            groups[group].Triangles.Add((ushort)(numbers[index] - 1));
        }

        return groups.ConvertAll(one => (one.Pattern, Fill(piece, surfaces, one.Corners, [.. one.Triangles])));
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static Mesh Fill(Piece piece, Surfaces surfaces, List<int> numbers, ushort[] triangles)
    {
        int count = numbers.Count;
        if (count > Mesh.MostCorners)
        {
            throw new InvalidOperationException($"'{piece.Name}' has {count} corners; more than {Mesh.MostCorners} can't be drawn.");
        }

        var mesh = new Mesh
        {
            Positions = new Vector3[count],
            Normals = new Vector3[count],
            Sources = new Vector2[count],
            Inks = new Ink[count],
            Extras = new Vector4[count],
            Triangles = triangles,
        };
        for (int i = 0; i < count; i++)
        {
            ref var corner = ref piece.Geometry.Corners[numbers[i]];
            var surface = surfaces[corner.Material];
            mesh.Positions[i] = corner.Position;
            mesh.Normals[i] = corner.Normal;
            mesh.Sources[i] = corner.Surface / surface.Tile;
            mesh.Inks[i] = surface.Ink;
            mesh.Extras[i] = new Vector4(piece.GetLight(numbers[i]), surface.SecondInk);
        }

        return mesh;
    }
}
