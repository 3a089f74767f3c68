/*
 * Stacks the active children in list order, placing each by the height used so far, and reports
 * the widest child's width and the height of the whole stack.
 */
using System.Numerics;

namespace Ostrel.UI;

/// <summary>Children one below the other.</summary>
public sealed class Column : LayoutGroup
{
    private protected override bool KeepsWidth => true;

    protected override Vector2 Place(Vector2 room)
    {
        var used = Vector2.Zero;
        foreach (var child in Node.ChildList)
        {
            if (child.IsActiveSelf)
            {
                var size = child.Rect.Size;
                // No gap goes before the first child; after a height of 40, a spacing of 10 puts
                // the next at 50.
                float y = used.Y > 0 ? used.Y + Spacing.Y : 0;
                Put(child, new Vector2((room.X - size.X) * Across, y));
                used = new Vector2(MathF.Max(used.X, size.X), y + size.Y);
            }
        }

        return used;
    }
}
