using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Ostrel.Models;

/// <summary>A surface of triangles under construction. Seen from the front their corners go counter-clockwise.</summary>
public sealed class Geometry
{
    private readonly List<Corner> _corners = [];
    private readonly List<int> _triangles = [];

    public Span<Corner> Corners => CollectionsMarshal.AsSpan(_corners);

    /// <summary>The numbers of three corners for each.</summary>
    public ReadOnlySpan<int> Triangles => CollectionsMarshal.AsSpan(_triangles);

    public List<Lamp> Lamps { get; } = [];

    public List<Loop> Loops { get; } = [];

    public void Add(Corner corner) => _corners.Add(corner);

    public void AddTriangle(int a, int b, int c)
    {
        _triangles.Add(a);
        _triangles.Add(b);
        _triangles.Add(c);
    }

    public void AddQuad(int a, int b, int c, int d)
    {
        AddTriangle(a, b, c);
        AddTriangle(a, c, d);
    }

    /// <summary>A sheet of corners. Its front is where columns × rows points, unless <paramref name="isTurned"/>.</summary>
    public void AddGrid(int columns, int rows, Func<int, int, Corner> getCorner, bool isTurned = false)
    {
        int first = _corners.Count;
        for (int row = 0; row <= rows; row++)
        {
            for (int column = 0; column <= columns; column++)
            {
                _corners.Add(getCorner(column, row));
            }
        }

        for (int row = 0; row < rows; row++)
        {
            for (int column = 0; column < columns; column++)
            {
                int low = first + row * (columns + 1) + column, high = low + columns + 1;
                if (isTurned)
                {
                    AddQuad(low, high, high + 1, low + 1);
                }
                else
                {
                    AddQuad(low, low + 1, high + 1, high);
                }
            }
        }
    }

    /// <summary>Adds a copy of another one in its place and material.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Add(Geometry other, in Matrix4x4 world, int material)
    {
        int firstCorner = _corners.Count, firstTriangle = _triangles.Count;
        Matrix4x4.Invert(world, out var inverse);
        var normals = Matrix4x4.Transpose(inverse);
        CollectionsMarshal.SetCount(_corners, firstCorner + other._corners.Count);
        var corners = Corners[firstCorner..];
        for (int i = 0; i < corners.Length; i++)
        {
            var corner = other._corners[i];
            corners[i] = new Corner(
                Vector3.Transform(corner.Position, world),
                Vector3.Normalize(Vector3.TransformNormal(corner.Normal, normals)),
                corner.Surface,
                material);
        }

        // A mirrored copy shows its back, unless its triangles are turned round.
        int turn = world.GetDeterminant() < 0 ? 1 : 0;
        CollectionsMarshal.SetCount(_triangles, firstTriangle + other._triangles.Count);
        var triangles = CollectionsMarshal.AsSpan(_triangles)[firstTriangle..];
        for (int i = 0; i < triangles.Length; i += 3)
        {
            triangles[i] = firstCorner + other._triangles[i];
            triangles[i + 1 + turn] = firstCorner + other._triangles[i + 1];
            triangles[i + 2 - turn] = firstCorner + other._triangles[i + 2];
        }
    }

    /// <summary>Cuts off what lies outside a box. Triangles that only jut out of it are pressed against its sides.</summary>
    /// <param name="box">In a space of its own.</param>
    /// <param name="place">From there to the corners.</param>
    public void Keep(Extent box, in Matrix4x4 place)
    {
        Matrix4x4.Invert(place, out var inverse);
        foreach (ref var corner in Corners)
        {
            corner.Position = Vector3.Transform(corner.Position, inverse);
        }

        int kept = 0;
        foreach (int[] triangle in _triangles.Chunk(3).ToArray())
        {
            if (triangle.Aggregate(Extent.Nothing, (extent, corner) => extent.Include(_corners[corner].Position)).Touches(box))
            {
                triangle.CopyTo(CollectionsMarshal.AsSpan(_triangles)[kept..]);
                kept += triangle.Length;
            }
        }

        CollectionsMarshal.SetCount(_triangles, kept);
        foreach (ref var corner in Corners)
        {
            corner.Position = Vector3.Transform(Vector3.Clamp(corner.Position, box.Low, box.High), place);
        }
    }
}
