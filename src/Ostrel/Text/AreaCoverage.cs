using System.Numerics;

namespace Ostrel.Text;

/// <summary>Fills outlines: each pixel gets exactly the share of its area that lies inside.</summary>
internal sealed class AreaCoverage
{
    // Each cell holds by how much the covered area changes against the pixel to its left.
    private float[] _changes = [];
    private int _width;

    /// <param name="segments">Closed outlines, already moved so that they lie inside the picture.</param>
    /// <param name="corner">The left top corner of the picture.</param>
    /// <param name="width">Pixels across.</param>
    /// <param name="alpha">The picture, row by row; all of it is written.</param>
    public void Fill(ReadOnlySpan<Segment> segments, Vector2 corner, int width, Span<byte> alpha)
    {
        if (alpha.IsEmpty)
        {
            return;
        }

        _width = width + 2; // an edge at the right border changes the two cells beyond it
        int height = alpha.Length / width, cells = _width * height;
        if (_changes.Length < cells)
        {
            _changes = new float[cells * 2];
        }

        Array.Clear(_changes, 0, cells);
        foreach (var segment in segments)
        {
            AddEdge(segment.From - corner, segment.To - corner, height);
        }

        for (int y = 0; y < height; y++)
        {
            var changes = _changes.AsSpan(y * _width, width);
            var row = alpha.Slice(y * width, width);
            float area = 0;
            for (int x = 0; x < changes.Length; x++)
            {
                area += changes[x];
                row[x] = (byte)(MathF.Min(MathF.Abs(area), 1) * 255 + .5f);
            }
        }
    }

    private void AddEdge(Vector2 from, Vector2 to, int height)
    {
        float direction = 1;
        if (from.Y > to.Y)
        {
            (from, to, direction) = (to, from, -1);
        }

        float slope = (to.X - from.X) / (to.Y - from.Y), x = from.X, y = from.Y;
        for (int row = (int)y; row < height && y < to.Y; row++)
        {
            float nextY = MathF.Min(row + 1, to.Y);
            float nextX = nextY == to.Y ? to.X : from.X + (nextY - from.Y) * slope;
            AddToRow(row * _width, MathF.Min(x, nextX), MathF.Max(x, nextX), (nextY - y) * direction);
            (x, y) = (nextX, nextY);
        }
    }

    /// <summary>Spreads an edge that climbs by <paramref name="rise"/> within one row over the columns that it crosses.</summary>
    private void AddToRow(int row, float left, float right, float rise)
    {
        int column = (int)left;
        if (right <= column + 1)
        {
            Add(row + column, rise, (left + right) / 2 - column);
            return;
        }

        float risePerColumn = rise / (right - left);
        for (; left < right; column++)
        {
            float end = MathF.Min(column + 1, right);
            Add(row + column, (end - left) * risePerColumn, (left + end) / 2 - column);
            left = end;
        }
    }

    private void Add(int cell, float rise, float place)
    {
        _changes[cell] += rise * (1 - place);
        _changes[cell + 1] += rise * place;
    }
}
