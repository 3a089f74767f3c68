using System.Numerics;

namespace Velmora.ClientCore.Geometry;

/// <summary>A rectangle of cells; all its bounds belong to it. A new one is a single cell.</summary>
#pragma warning disable CS8981 // Levels and templates know it by this name.
public struct area(int2 position, int2 size) : IEquatable<area>
#pragma warning restore CS8981
{
    /// <summary>The cell in the lower left corner.</summary>
    public int2 position = position;

    public int2 size = size;

    public area()
        : this(int2.zero)
    {
    }

    public area(int2 position)
        : this(position, int2.one)
    {
    }

    public readonly int width => size.x;

    public readonly int height => size.y;

    public readonly int left => position.x;

    public readonly int down => position.y;

    public readonly int right => position.x + size.x - 1;

    public readonly int up => position.y + size.y - 1;

    /// <summary>Measured in cells; the middle of the cell (0, 0) is (0.5, 0.5).</summary>
    public readonly Vector2 middle => new(position.x + size.x / 2f, position.y + size.y / 2f);

    public static bool operator ==(area a, area b) => a.position == b.position && a.size == b.size;

    public static bool operator !=(area a, area b) => !(a == b);

    public readonly bool IsItInclude(int2 cell) => cell.x >= left && cell.x <= right && cell.y >= down && cell.y <= up;

    public readonly bool IsItInclude(area other) =>
        left <= other.left && right >= other.right && down <= other.down && up >= other.up;

    public readonly bool IsItIntersect(area other) =>
        Math.Max(left, other.left) <= Math.Min(right, other.right) && Math.Max(down, other.down) <= Math.Min(up, other.up);

    /// <summary>A new list of all cells: column by column from the left, each from below.</summary>
    public readonly List<int2> GetPoints()
    {
        var points = new List<int2>(Math.Max(0, width) * Math.Max(0, height));
        for (int x = left; x <= right; x++)
        {
            for (int y = down; y <= up; y++)
            {
                points.Add(new int2(x, y));
            }
        }

        return points;
    }

    public readonly bool Equals(area other) => this == other;

    public override readonly bool Equals(object? other) => other is area rectangle && this == rectangle;

    public override readonly int GetHashCode() => HashCode.Combine(position, size);

    public override readonly string ToString() => $"position:{position} size:{size}";
}
