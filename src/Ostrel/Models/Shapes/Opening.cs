namespace Ostrel.Models.Shapes;

/// <summary>A rectangular hole in a wall.</summary>
internal readonly record struct Opening(float X, float Y, float Width, float Height)
{
    public bool Contains(float x, float y) => x > X && x < X + Width && y > Y && y < Y + Height;
}
