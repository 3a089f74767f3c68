using Velmora.Board.View;
using Velmora.ClientCore.Geometry;

namespace Velmora.Tests.Board;

public class CellOutlineTests
{
    /// <summary>Each ring goes round the cells or round a hole; together they enclose exactly the cells.</summary>
    [Theory]
    [InlineData("#", 1)]
    [InlineData("###/###", 1)]
    [InlineData("#./##", 1)]
    [InlineData("###/#.#/###", 2)]
    [InlineData("#./.#", 1)] // Cells that touch with their corners hang together,
    [InlineData("#.#/.#./#.#", 1)]
    [InlineData("##.##/#...#/##.##", 2)]
    [InlineData("####/#.##/##.#/####", 3)] // so the holes between them don't.
    public void Rings_enclose_the_cells(string shape, int rings)
    {
        var cells = new List<int2>();
        string[] rows = shape.Split('/');
        for (int i = 0; i < shape.Length; i++)
        {
            if (shape[i] == '#')
            {
                cells.Add(new int2(i % (rows[0].Length + 1), -i / (rows[0].Length + 1)));
            }
        }

        var found = new CellOutline(1, 0, 0).Trace(cells);
        Assert.Equal(rings, found.Count);
        Assert.Equal(cells.Count, found.Sum(GetArea), .001f);
    }

    private static float GetArea(EdgePoint[] ring)
    {
        float area = 0;
        var before = ring[^1].Place;
        foreach (var point in ring)
        {
            area += (before.X * point.Place.Y - point.Place.X * before.Y) / 2;
            before = point.Place;
        }

        return area;
    }
}
