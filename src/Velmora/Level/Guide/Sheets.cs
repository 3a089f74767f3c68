using System.Numerics;
using Ostrel.Scenes;

namespace Velmora.Level.Guide;

/// <summary>Where things lie on the sheet that darkens them, seen from its pivot.</summary>
internal static class Sheets
{
    public static Area Find(this RectTransform sheet, RectTransform element)
    {
        var area = element.Rect;
        return sheet.Find(element.ToWorld(new Vector3(area.Corner, 0)), element.ToWorld(new Vector3(area.End, 0)));
    }

    /// <summary>The rectangle between two points of the world.</summary>
    public static Area Find(this RectTransform sheet, Vector3 corner, Vector3 end)
    {
        var (from, to) = (sheet.ToLocal(corner), sheet.ToLocal(end));
        return new Area(new Vector2(from.X, from.Y), new Vector2(to.X - from.X, to.Y - from.Y));
    }

    public static Area Grow(this Area area, float room) => new(area.Corner - new Vector2(room), area.Size + new Vector2(2 * room));
}
