using System.Numerics;

namespace Ostrel.Scenes;

/// <summary>An upright rectangle: its lower left corner and its size.</summary>
public readonly record struct Area(Vector2 Corner, Vector2 Size)
{
    public Vector2 End => Corner + Size;

    public Vector2 Centre => Corner + Size / 2;

    public bool IsEmpty => Size.X <= 0 || Size.Y <= 0;

    public bool Contains(Vector2 point) =>
        point.X >= Corner.X && point.Y >= Corner.Y && point.X < Corner.X + Size.X && point.Y < Corner.Y + Size.Y;

    public bool Overlaps(Area other) => Corner.X < other.End.X && Corner.Y < other.End.Y && other.Corner.X < End.X && other.Corner.Y < End.Y;

    /// <summary>With so much more on each side.</summary>
    public Area Grow(float room) => new(Corner - new Vector2(room), Size + new Vector2(2 * room));

    /// <summary>What both have in common; its size is zero when that is nothing.</summary>
    public Area Intersect(Area other)
    {
        var corner = Vector2.Max(Corner, other.Corner);
        return new Area(corner, Vector2.Max(Vector2.Min(End, other.End) - corner, Vector2.Zero));
    }
}
