/*
 * Collects clipped polygons as triangles and turns them into a mesh that carries the shadow's
 * picture. AddPolygon may be called any number of times before ToMesh, which computes normals,
 * lifts the surface and derives the picture's coordinates from the positions. Clear empties the
 * lists for another use.
 */
using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;

namespace Velmora.Decoration.Shadows;

/// <summary>A shadow's surface under construction, in the space of its projector.</summary>
public sealed class MeshBuilder
{
    public List<Vector3> vertices { get; } = [];

    public List<int> indices { get; } = [];

    public void Clear()
    {
        vertices.Clear();
        indices.Clear();
    }

    public void AddPolygon(ReadOnlySpan<Vector3> poly)
    {
        // A fan around the first corner, which is the only one shared: five corners give three
        // triangles and seven vertices. The polygon must be convex and not empty.
        int first = AddVertex(poly[0]);
        for (int k = 2; k < poly.Length; k++)
        {
            indices.Add(first);
            indices.Add(AddVertex(poly[k - 1]));
            indices.Add(AddVertex(poly[k]));
        }
    }

    public Mesh ToMesh(Mesh? mesh, Area uvRect, float offset)
    {
        var normals = new Vector3[vertices.Count];
        ushort[] triangles = new ushort[indices.Count];
        for (int i = 0; i < triangles.Length; i += 3)
        {
            int a = indices[i], b = indices[i + 1], c = indices[i + 2];
            (triangles[i], triangles[i + 1], triangles[i + 2]) = ((ushort)a, (ushort)b, (ushort)c);
            // Each face counts alike, whatever its size, since it is normalized before it is
            // added.
            var face = Normalize(Vector3.Cross(vertices[b] - vertices[a], vertices[c] - vertices[a]));
            normals[a] += face;
            normals[b] += face;
            normals[c] += face;
        }

        var positions = new Vector3[normals.Length];
        var sources = new Vector2[normals.Length];
        var inks = new Ink[normals.Length];
        for (int i = 0; i < normals.Length; i++)
        {
            var vertex = vertices[i];
            normals[i] = Normalize(normals[i]);
            // The offset is measured in the projector's cube, not in metres: along a side of 2 m,
            // .009 lifts the surface by 18 mm.
            positions[i] = vertex + normals[i] * offset;
            // X and Y run from -.5 to .5 across the cube, so a vertex in its middle gets the
            // middle of the area.
            sources[i] = uvRect.Corner + uvRect.Size * new Vector2(vertex.X + .5f, vertex.Y + .5f);
            inks[i] = Ink.White;
        }

        mesh ??= new Mesh();
        (mesh.Positions, mesh.Triangles, mesh.Normals, mesh.Sources, mesh.Inks) = (positions, triangles, normals, sources, inks);
        mesh.Version++;
        return mesh;
    }

    /// <summary>A corner on a side of the box leaves a triangle without a surface.</summary>
    private static Vector3 Normalize(Vector3 normal) => normal == Vector3.Zero ? normal : Vector3.Normalize(normal);

    private int AddVertex(Vector3 pos)
    {
        vertices.Add(pos);
        return vertices.Count - 1;
    }
}
