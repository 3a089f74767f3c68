using System.Numerics;

namespace Ostrel.Text;

/// <summary>The closed contours of a glyph. Meant to be filled again and again.</summary>
public sealed class GlyphOutline
{
    public List<OutlinePoint> Points { get; } = [];

    /// <summary>For each contour the number of points up to its end.</summary>
    public List<int> Ends { get; } = [];

    public void Clear()
    {
        Points.Clear();
        Ends.Clear();
    }

    internal void AddRectangle(Vector2 from, Vector2 to)
    {
        Points.Add(new OutlinePoint(from, true));
        Points.Add(new OutlinePoint(new Vector2(from.X, to.Y), true));
        Points.Add(new OutlinePoint(to, true));
        Points.Add(new OutlinePoint(new Vector2(to.X, from.Y), true));
        Ends.Add(Points.Count);
    }
}
