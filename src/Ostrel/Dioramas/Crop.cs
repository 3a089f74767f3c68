using System.Numerics;
using Ostrel.Scenes;

namespace Ostrel.Dioramas;

internal static class Crop
{
    /// <summary>Fills a view with a part of what it showed.</summary>
    /// <param name="whole">The size of the whole in pixels.</param>
    /// <param name="part">The part.</param>
    public static Matrix4x4 To(Vector2 whole, Area part)
    {
        var share = part.Size / whole;
        var middle = (part.Corner + part.End) / whole - Vector2.One;
        return Matrix4x4.CreateScale(1 / share.X, 1 / share.Y, 1) * Matrix4x4.CreateTranslation(new Vector3(-middle / share, 0));
    }

    /// <summary>Whole pixels around an area, as far as they lie in another one.</summary>
    public static Area ToPixels(Area area, Area inside)
    {
        var corner = new Vector2(MathF.Floor(area.Corner.X), MathF.Floor(area.Corner.Y));
        return new Area(corner, new Vector2(MathF.Ceiling(area.End.X), MathF.Ceiling(area.End.Y)) - corner).Intersect(inside);
    }

    /// <summary>Squares that fill an area; at its ends they are cut off.</summary>
    public static IEnumerable<Area> Cut(Area area, int size)
    {
        for (float y = area.Corner.Y; y < area.End.Y; y += size)
        {
            for (float x = area.Corner.X; x < area.End.X; x += size)
            {
                yield return new Area(new Vector2(x, y), new Vector2(size)).Intersect(area);
            }
        }
    }
}
