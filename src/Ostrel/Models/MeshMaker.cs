/*
 * Splits a geometry by pattern into meshes and later gives them their light. The constructor does
 * the costly part once: it groups and renumbers the corners and has Fill write all that stays the
 * same. Make then runs for each new light and replaces only the extra numbers. Its meshes share
 * the other arrays with the stored ones, so nobody may write into those.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Ostrel.Drawing;
using Ostrel.Models.Baking;

namespace Ostrel.Models;

/// <summary>
/// Makes the meshes of a piece, one for each pattern on it. Materials and light travel in the corners: the ink holds the colour and
/// the finish, the extra numbers the baked light and the pattern's second colour. Only the light differs from one time to the next.
/// </summary>
internal sealed class MeshMaker
{
    /// <summary>
    /// Corners holds the geometry's number for each corner of the mesh, which Make needs to find
    /// its light. The groups stay in the order in which their patterns first appear;
    /// LitPiece.GetRelit compares meshes by that order.
    /// </summary>
    private readonly List<(Pattern Pattern, Mesh Mesh, int[] Corners)> _groups;

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public MeshMaker(Geometry geometry, Surfaces surfaces)
    {
        // A corner's place in its group, counted from 1, since 0 means that it was not met yet.
        int[] numbers = new int[geometry.Corners.Length];
        var groups = new List<(Pattern Pattern, List<int> Corners, List<ushort> Triangles)>();
        int group = 0;
        foreach (int index in geometry.Triangles)
        {
            // Only a new corner can change the group. One met before is taken to belong to the
            // current group, so triangles that share corners must follow each other.
            if (numbers[index] == 0)
            {
                var pattern = surfaces[geometry.Corners[index].Material].Pattern;
                // Most corners have the pattern of the one before, so the search is needed only at
                // a change.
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

            // Back to counting from 0. Fill checks the number of corners afterwards and throws if
            // there are too many.
            groups[group].Triangles.Add((ushort)(numbers[index] - 1));
        }

        _groups = groups.ConvertAll(one => (one.Pattern, Fill(geometry, surfaces, one.Corners, [.. one.Triangles]), one.Corners.ToArray()));
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public List<(Pattern Pattern, Mesh Mesh)> Make(LightWeb web, Vector3[] light) => _groups.ConvertAll(group =>
    {
        var extras = new Vector4[group.Corners.Length];
        for (int i = 0; i < extras.Length; i++)
        {
            // From the mesh's corner to the geometry's, then to its point in the web, so corners
            // that share a point get equal light. W carries the second ink over.
            extras[i] = new Vector4(light[web.Points[group.Corners[i]]], group.Mesh.Extras[i].W);
        }

        return (group.Pattern, new Mesh
        {
            Positions = group.Mesh.Positions,
            Normals = group.Mesh.Normals,
            Sources = group.Mesh.Sources,
            Inks = group.Mesh.Inks,
            Extras = extras,
            Triangles = group.Mesh.Triangles,
        });
    });

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static Mesh Fill(Geometry geometry, Surfaces surfaces, List<int> numbers, ushort[] triangles)
    {
        int count = numbers.Count;
        // The limit holds for each pattern, not for the whole piece, and is met at construction,
        // before any light is baked in.
        if (count > Mesh.MostCorners)
        {
            throw new InvalidOperationException($"A model has {count} corners; more than {Mesh.MostCorners} can't be drawn.");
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
            ref var corner = ref geometry.Corners[numbers[i]];
            var surface = surfaces[corner.Material];
            mesh.Positions[i] = corner.Position;
            mesh.Normals[i] = corner.Normal;
            // Metres become tiles: .6 m on a tile of .2 m is 3.
            mesh.Sources[i] = corner.Surface / surface.Tile;
            mesh.Inks[i] = surface.Ink;
            // The light of 1 only fills the place until Make sets the baked one; the second ink in
            // W is what lasts.
            mesh.Extras[i] = new Vector4(Vector3.One, surface.SecondInk);
        }

        return mesh;
    }
}
