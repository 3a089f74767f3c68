/*
 * Lays the active children out row by row in equal cells, after counting them so that a short last
 * row can be aligned by itself.
 */
using System.Numerics;

namespace Ostrel.UI;

/// <summary>Children in rows of as many as fit, all in cells of one size.</summary>
public sealed class Grid : LayoutGroup
{
    public Vector2 CellSize { get; set; } = new(100);

    private protected override bool KeepsWidth => true;

    protected override Vector2 Place(Vector2 room)
    {
        // The .01 absorbs rounding when cells fit exactly: room 320, cells 100 and spacing 10 give
        // 330.01 / 110, so 3. At least one column is kept, as the divisions below need it.
        int columns = Math.Max(1, (int)((room.X + Spacing.X + .01f) / (CellSize.X + Spacing.X)));
        int count = 0;
        foreach (var child in Node.ChildList)
        {
            count += child.IsActiveSelf ? 1 : 0;
        }

        int index = 0;
        foreach (var child in Node.ChildList)
        {
            if (!child.IsActiveSelf)
            {
                continue;
            }

            // With 5 children in 3 columns, index 3 gives min(3, 5 - 3) = 2.
            int inRow = Math.Min(columns, count - index / columns * columns);
            float start = (room.X - inRow * CellSize.X - (inRow - 1) * Spacing.X) * Across;
            var cell = new Vector2(index % columns, index / columns) * (CellSize + Spacing);
            Put(child, new Vector2(start, 0) + cell + (CellSize - child.Rect.Size) / 2);
            index++;
        }

        int rows = (count + columns - 1) / columns;
        return new Vector2(room.X, rows * CellSize.Y + Math.Max(rows - 1, 0) * Spacing.Y);
    }
}
