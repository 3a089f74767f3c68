using System.Numerics;
using Velmora.ClientCore.Geometry;
using Velmora.ClientCore.Utilities;

namespace Velmora.Board.View;

/// <summary>
/// Walks round a set of cells, and round each hole in it, with the cells to the left. Where two cells touch only with their corners
/// it crosses over, so that they hang together.
/// </summary>
/// <param name="cell">The side of a cell.</param>
/// <param name="radius">Rounds the corners that stick out.</param>
/// <param name="hollowRadius">Rounds those that point inwards; bands that run round the cells have to be narrower.</param>
public sealed class CellOutline(float cell, float radius, float hollowRadius)
{
    /// <summary>Points for a quarter of a circle, less one.</summary>
    private const int Steps = 6;

    /// <returns>Closed rings; the last point of each leads back to its first.</returns>
    public List<EdgePoint[]> Trace(IReadOnlyCollection<int2> cells)
    {
        var edges = FindEdges(cells);
        var rings = new List<EdgePoint[]>();
        while (edges.Count > 0)
        {
            rings.Add(Round(TakeRing(edges)));
        }

        return rings;
    }

    /// <summary>The open sides of all cells: where each starts, and the direction in which it leads.</summary>
    private static HashSet<(int2 Start, Side Way)> FindEdges(IReadOnlyCollection<int2> cells)
    {
        var all = cells as HashSet<int2> ?? [.. cells];
        var edges = new HashSet<(int2, Side)>();
        foreach (var place in all)
        {
            AddIfOpen(Side.Bottom, place, Side.Right);
            AddIfOpen(Side.Right, place + int2.right, Side.Top);
            AddIfOpen(Side.Top, place + int2.one, Side.Left);
            AddIfOpen(Side.Left, place + int2.up, Side.Bottom);

            void AddIfOpen(Side side, int2 start, Side way)
            {
                if (!all.Contains(place + side))
                {
                    edges.Add((start, way));
                }
            }
        }

        return edges;
    }

    /// <summary>The corners of one ring: where it turns, and the directions before and after.</summary>
    private static List<(int2 Place, Side Before, Side After)> TakeRing(HashSet<(int2 Start, Side Way)> edges)
    {
        var corners = new List<(int2, Side, Side)>();
        var first = edges.First();
        var (place, way) = first;
        do
        {
            edges.Remove((place, way));
            place += way;
            var right = way.RotateSide(-2);
            var next = Leads(right) ? right : Leads(way) ? way : way.RotateSide(2);
            if (next != way)
            {
                corners.Add((place, way, next));
            }

            way = next;
        }
        while ((place, way) != first);

        return corners;

        bool Leads(Side side) => edges.Contains((place, side)) || (place, side) == first;
    }

    private EdgePoint[] Round(List<(int2 Place, Side Before, Side After)> corners)
    {
        var ring = new EdgePoint[corners.Count * (Steps + 1)];
        int count = 0;
        foreach (var (place, before, after) in corners)
        {
            Vector2 from = Outwards(before), to = Outwards(after);
            bool sticksOut = after == before.RotateSide(2);
            float reach = sticksOut ? -radius : hollowRadius;
            var centre = new Vector2(place.x, place.y) * cell + (from + to) * reach;
            for (int i = 0; i <= Steps; i++)
            {
                var (sin, cos) = MathF.SinCos(MathF.PI / 2 * i / Steps);
                var way = from * cos + to * sin;
                ring[count++] = new EdgePoint(centre - way * reach, way);
            }
        }

        return ring;
    }

    private static Vector2 Outwards(Side way)
    {
        var side = way.RotateSide(-2);
        return new Vector2(side.X(), side.Y());
    }
}
