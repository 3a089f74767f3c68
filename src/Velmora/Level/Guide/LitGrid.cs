using System.Numerics;
using Ostrel.Scenes;
using Velmora.ClientCore.Geometry;

namespace Velmora.Level.Guide;

/// <summary>A rectangle, cut along all edges of the areas that are lit in it, so that each of its cells is either lit or dark.</summary>
internal sealed class LitGrid
{
    /// <summary>A cell's corners, going round: 0 is left or below, 1 right or above.</summary>
    public static readonly (int Right, int Up)[] Corners = [(0, 0), (1, 0), (1, 1), (0, 1)];

    private const float Thinnest = .5f;

    private readonly float[] x;
    private readonly float[] y;
    private readonly bool[,] lit;

    public LitGrid(Area all, IReadOnlyCollection<Area> areas)
    {
        x = Cut(all.Corner.X, all.End.X, areas.Select(static area => area.Corner.X), areas.Select(static area => area.End.X));
        y = Cut(all.Corner.Y, all.End.Y, areas.Select(static area => area.Corner.Y), areas.Select(static area => area.End.Y));
        lit = new bool[Columns, Rows];
        for (int row = 0; row < Rows; row++)
        {
            for (int column = 0; column < Columns; column++)
            {
                var middle = GetCell(column, row).Centre;
                lit[column, row] = areas.Any(area => area.Contains(middle));
            }
        }
    }

    public int Columns => x.Length - 1;

    public int Rows => y.Length - 1;

    public Area GetCell(int column, int row) => new(new Vector2(x[column], y[row]), new Vector2(x[column + 1] - x[column], y[row + 1] - y[row]));

    public bool IsLit(int column, int row) => lit[Math.Clamp(column, 0, Columns - 1), Math.Clamp(row, 0, Rows - 1)];

    /// <summary>Whether a cell is lit and its neighbour on one side is not.</summary>
    public bool IsEdge(int2 cell, int2 outwards) =>
        cell.x >= 0 && cell.y >= 0 && cell.x < Columns && cell.y < Rows && IsLit(cell.x, cell.y) && !IsLit(cell.x + outwards.x, cell.y + outwards.y);

    /// <summary>Whether the outline of a lit figure turns round a corner of this cell: it is lit and those beside it are not, or it lies in a hollow.</summary>
    public bool IsTurn(int column, int row, int right, int up)
    {
        var (beside, above) = (column + right * 2 - 1, row + up * 2 - 1);
        bool isLit = IsLit(column, row);
        return IsLit(beside, row) != isLit && IsLit(column, above) != isLit && (isLit || IsLit(beside, above));
    }

    /// <summary>Lines that all but coincide are one.</summary>
    private static float[] Cut(float from, float to, IEnumerable<float> starts, IEnumerable<float> ends)
    {
        var lines = new List<float> { from };
        foreach (float line in starts.Concat(ends).Order())
        {
            if (line > lines[^1] + Thinnest && line < to - Thinnest)
            {
                lines.Add(line);
            }
        }

        return [.. lines, to];
    }
}
