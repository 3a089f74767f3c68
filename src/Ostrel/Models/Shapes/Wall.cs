using System.Numerics;

namespace Ostrel.Models.Shapes;

/// <summary>
/// A wall that stands on y = 0 from x = 0 to its width, its front at z = 0, with openings and an outline of its own. It is
/// one grid: walls put together from boxes show seams in the light. Without depth it is paint on another wall.
/// </summary>
internal sealed class Wall(Vector3 size) : IShape
{
    private const float Cell = .1f;
    private const int PortholeSides = 56;

    public Opening[] Holes { get; init; } = [];

    /// <summary>Round openings: the centre's x and y, and the radius.</summary>
    public Vector3[] Portholes { get; init; } = [];

    /// <summary>
    /// For a wall under a sloping roof: above height X its right edge leans in, by Y at the top. Only the last Z metres
    /// of the grid give way.
    /// </summary>
    public Vector3? Gable { get; init; }

    /// <summary>An upper edge of half-round lobes: their width and height.</summary>
    public Vector2? Scallop { get; init; }

    public void AddTo(Geometry geometry)
    {
        Opening[] openings = [.. Holes, .. Portholes.Select(p => new Opening(p.X - p.Z, p.Y - p.Z, 2 * p.Z, 2 * p.Z))];
        var columns = GetLines([size.X, .. openings.SelectMany(o => new[] { o.X, o.X + o.Width })], Scallop?.X / 16 ?? Cell);
        var rows = GetLines([size.Y, Gable?.X ?? size.Y, .. openings.SelectMany(o => new[] { o.Y, o.Y + o.Height })], Cell);
        foreach (float y in rows)
        {
            foreach (float x in columns)
            {
                var point = Bend(x, y);
                geometry.Add(new Corner(new Vector3(point, 0), Vector3.UnitZ, point));
            }
        }

        for (int row = 0; row + 1 < rows.Count; row++)
        {
            for (int column = 0; column + 1 < columns.Count; column++)
            {
                float x = (columns[column] + columns[column + 1]) / 2, y = (rows[row] + rows[row + 1]) / 2;
                int corner = row * columns.Count + column;
                if (!Array.Exists(openings, opening => opening.Contains(x, y)))
                {
                    geometry.AddQuad(corner, corner + 1, corner + columns.Count + 1, corner + columns.Count);
                }
            }
        }

        if (size.Z > 0)
        {
            AddOutline(geometry);
            AddReveals(geometry);
        }
    }

    private void AddOutline(Geometry geometry)
    {
        // The top has no edge where an opening reaches it, and ends where the gable does.
        float upright = Gable?.X ?? size.Y, done = 0;
        var gaps = Holes.Where(hole => hole.Y + hole.Height >= size.Y - .001f).OrderBy(hole => hole.X);
        foreach (var gap in gaps.Append(new Opening(size.X - (Gable?.Y ?? 0), 0, 0, 0)))
        {
            if (gap.X > done)
            {
                AddEdge(geometry, done, size.Y, new Vector2(gap.X - done, 0), Vector3.UnitY);
            }

            done = gap.X + gap.Width;
        }

        AddEdge(geometry, size.X, upright, new Vector2(0, -upright), Vector3.UnitX);
        AddEdge(geometry, 0, 0, new Vector2(0, size.Y), -Vector3.UnitX);
    }

    private void AddReveals(Geometry geometry)
    {
        foreach (var (x, y, width, height) in Holes)
        {
            AddEdge(geometry, x, y, new Vector2(width, 0), Vector3.UnitY);
            AddEdge(geometry, x + width, y + height, new Vector2(-width, 0), -Vector3.UnitY);
            AddEdge(geometry, x, y + height, new Vector2(0, -height), Vector3.UnitX);
            AddEdge(geometry, x + width, y, new Vector2(0, height), -Vector3.UnitX);
        }

        foreach (var porthole in Portholes)
        {
            geometry.AddGrid(PortholeSides, 1, (i, j) =>
            {
                var (sin, cos) = MathF.SinCos(-MathF.Tau * i / PortholeSides);
                var place = new Vector3(porthole.X + porthole.Z * cos, porthole.Y + porthole.Z * sin, -size.Z * j);
                return new Corner(place, new Vector3(-cos, -sin, 0), default);
            }, isTurned: true);
        }
    }

    private void AddEdge(Geometry geometry, float x, float y, Vector2 along, Vector3 normal) => geometry.AddGrid(
        8,
        1,
        (i, j) => new Corner(new Vector3(x + along.X * i / 8, y + along.Y * i / 8, -size.Z * (1 - j)), normal, default),
        isTurned: true);

    /// <summary>Moves a point of the straight grid to where portholes, gable and lobes want it.</summary>
    private Vector2 Bend(float x, float y)
    {
        foreach (var porthole in Portholes)
        {
            var away = new Vector2(x - porthole.X, y - porthole.Y);
            float square = MathF.Max(MathF.Abs(away.X), MathF.Abs(away.Y));
            if (square < 1e-4f || square > 1.5f * porthole.Z)
            {
                continue;
            }

            float round = square / away.Length(), straight = Math.Clamp((square / porthole.Z - 1) * 2, 0, 1);
            float share = round + (1 - round) * straight;
            (x, y) = (porthole.X + away.X * share, porthole.Y + away.Y * share);
        }

        if (Gable is { } gable && x > size.X - gable.Z)
        {
            float lean = gable.Y * MathF.Max(0, (y - gable.X) / (size.Y - gable.X));
            x = size.X - gable.Z + (x - size.X + gable.Z) * (gable.Z - lean) / gable.Z;
        }

        if (Scallop is { } lobe)
        {
            float across = x / lobe.X % 1 * 2 - 1;
            y += y / size.Y * lobe.Y * MathF.Sqrt(MathF.Max(0, 1 - across * across));
        }

        return new Vector2(x, y);
    }

    /// <summary>Every cut gets a line, and the space between is divided evenly.</summary>
    private static List<float> GetLines(IEnumerable<float> cuts, float cell)
    {
        var lines = new List<float> { 0 };
        foreach (float cut in cuts.Where(cut => cut > 0).Distinct().Order())
        {
            float from = lines[^1];
            int parts = Math.Max(1, (int)MathF.Ceiling((cut - from) / cell - .01f));
            for (int k = 1; k <= parts; k++)
            {
                lines.Add(from + (cut - from) * k / parts);
            }
        }

        return lines;
    }
}
