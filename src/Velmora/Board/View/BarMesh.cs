using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Velmora.ClientCore.Geometry;

namespace Velmora.Board.View;

/// <summary>Collects upright rectangles and makes one mesh of them.</summary>
/// <param name="cell">The side of a cell in world units.</param>
internal sealed class BarMesh(float cell)
{
    private readonly List<Vector3> positions = [];
    private readonly List<Vector2> sources = [];

    /// <param name="places">Where they stand, in cells.</param>
    /// <param name="offset">From there to their middles.</param>
    /// <param name="size">Without width or height there is nothing to be seen of them.</param>
    /// <param name="source">What they show of the page.</param>
    /// <param name="isTurned">Whether they show it upside down.</param>
    public void Add(List<int2> places, Vector2 offset, Vector2 size, Area source, bool isTurned)
    {
        if (size.X == 0 || size.Y == 0)
        {
            return;
        }

        var (lower, upper) = isTurned ? (source.Corner.Y, source.End.Y) : (source.End.Y, source.Corner.Y);
        foreach (var place in places)
        {
            var low = new Vector2(place.x, place.y) + offset - size / 2;
            var high = low + size;
            Put(low.X, low.Y, source.Corner.X, lower);
            Put(high.X, low.Y, source.End.X, lower);
            Put(high.X, high.Y, source.End.X, upper);
            Put(low.X, high.Y, source.Corner.X, upper);
        }
    }

    public void Fill(Mesh mesh)
    {
        mesh.Positions = [.. positions];
        mesh.Sources = [.. sources];
        mesh.Normals = [.. positions.Select(static _ => Vector3.UnitZ)];
        mesh.Inks = [.. positions.Select(static _ => Ink.White)];
        mesh.Triangles = [.. Enumerable.Range(0, positions.Count / 4).SelectMany(static bar => (int[])[0, 1, 2, 0, 2, 3], static (bar, corner) => (ushort)(4 * bar + corner))];
        mesh.Version++;
    }

    private void Put(float x, float y, float u, float v)
    {
        positions.Add(new Vector3(x, y, 0) * cell);
        sources.Add(new Vector2(u, v));
    }
}
