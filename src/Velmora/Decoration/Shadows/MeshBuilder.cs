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

    public void AddPolygon(Vector3[] poly)
    {
        int first = AddVertex(poly[0]);
        for (int k = 2; k < poly.Length; k++)
        {
            indices.AddRange([first, AddVertex(poly[k - 1]), AddVertex(poly[k])]);
        }
    }

    public Mesh ToMesh(Mesh? mesh, Area uvRect, float offset)
    {
        mesh ??= new Mesh();
        mesh.Version++;
        var normals = new Vector3[vertices.Count];
        for (int i = 0; i < indices.Count; i += 3)
        {
            int a = indices[i], b = indices[i + 1], c = indices[i + 2];
            var face = Vector3.Normalize(Vector3.Cross(vertices[b] - vertices[a], vertices[c] - vertices[a]));
            normals[a] += face;
            normals[b] += face;
            normals[c] += face;
        }

        normals = Array.ConvertAll(normals, Vector3.Normalize);
        mesh.Triangles = [.. indices.Select(static index => (ushort)index)];
        mesh.Normals = normals;
        mesh.Sources = [.. vertices.Select(vertex => uvRect.Corner + uvRect.Size * new Vector2(vertex.X + .5f, vertex.Y + .5f))];
        mesh.Inks = [.. vertices.Select(static _ => Ink.White)];
        mesh.Positions = [.. vertices.Select((vertex, i) => vertex + normals[i] * offset)];
        return mesh;
    }

    private int AddVertex(Vector3 pos)
    {
        vertices.Add(pos);
        return vertices.Count - 1;
    }
}
