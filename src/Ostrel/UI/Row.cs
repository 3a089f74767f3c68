/*
 * Lays out the active children in two passes: the first adds up their widths and finds the
 * tallest, the second puts them one after another at a growing x.
 */
using System.Numerics;

namespace Ostrel.UI;

/// <summary>Children side by side, each in the middle of the height.</summary>
public sealed class Row : LayoutGroup
{
    protected override Vector2 Place(Vector2 room)
    {
        var used = Vector2.Zero;
        foreach (var child in Node.ChildList)
        {
            if (child.IsActiveSelf)
            {
                var size = child.Rect.Size;
                used = new Vector2(used.X + size.X + (used.X > 0 ? Spacing.X : 0), MathF.Max(used.Y, size.Y));
            }
        }

        // Across is the share of spare width before the first child: room 300, used 200 and .5
        // give 50.
        float x = FitsContent ? 0 : (room.X - used.X) * Across, height = FitsContent ? used.Y : room.Y;
        foreach (var child in Node.ChildList)
        {
            if (child.IsActiveSelf)
            {
                var size = child.Rect.Size;
                Put(child, new Vector2(x, (height - size.Y) / 2));
                x += size.X + Spacing.X;
            }
        }

        return used;
    }
}
