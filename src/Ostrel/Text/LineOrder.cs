/*
 * Lists the line's item indices as they are stored, then turns them into screen order by reversing
 * each run of items at or above a level, from the highest level down to 1. The returned span is a
 * view of the caller's list and holds only until that list changes.
 */
using System.Runtime.InteropServices;

namespace Ostrel.Text;

/// <summary>Finds in which order the characters of a line stand on the screen.</summary>
internal static class LineOrder
{
    public static ReadOnlySpan<int> Find(ReadOnlySpan<TextItem> items, LineRun line, List<int> order)
    {
        order.Clear();
        order.EnsureCapacity(items.Length);
        byte highest = 0;
        for (int i = line.Start; i < line.End; i++)
        {
            order.Add(i);
            highest = Math.Max(highest, items[i].Level);
        }

        for (; highest > 0; highest--)
        {
            for (int start = 0, end; start < order.Count; start = end)
            {
                for (end = start + 1; items[order[start]].Level >= highest && end < order.Count && items[order[end]].Level >= highest;)
                {
                    end++;
                }

                // Levels 0 1 2 2 1 give 0 1 3 2 4 after level 2, then 0 4 2 3 1 after level 1.
                order.Reverse(start, end - start);
            }
        }

        return CollectionsMarshal.AsSpan(order);
    }
}
