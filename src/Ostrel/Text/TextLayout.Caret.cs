using System.Numerics;
using Ostrel.Scenes;

namespace Ostrel.Text;

// Indices count UTF-16 units, as strings do. The caret only stands between what readers take for characters.
public sealed partial class TextLayout
{
    /// <summary>Where the caret stands before a character of the text: an area without a width.</summary>
    public Area CaretAt(int index)
    {
        var (line, item) = Find(index);
        var items = _reader.Items;
        var run = _runs[line];

        // Behind the character before it: there the next one appears, also where the direction changes.
        float x = item > run.Start ? EdgeOf(items[item - 1], isEnd: true)
            : run.End > run.Start ? EdgeOf(items[item], isEnd: false)
            : _lines[line].Left;
        return BoxOf(line, x, 0);
    }

    /// <summary>Whether the text around a character is written from right to left.</summary>
    public bool IsBackwardsAt(int index) => _runs[Find(index).Line].IsBackwards;

    /// <summary>The caret's place nearest to a point, for a press with the mouse.</summary>
    public int IndexAt(Vector2 point)
    {
        var items = _reader.Items;
        int line = Math.Clamp((int)MathF.Floor((TopOf(0) - point.Y) / LineHeight), 0, _runs.Count - 1);
        var run = _runs[line];

        // After the blank that ends a wrapped line the caret would stand in the next one.
        int last = run.End;
        while (last > run.Start && !items[last].EndsLine && items[last - 1].IsBlank)
        {
            last--;
        }

        var (low, high) = (float.PositiveInfinity, float.NegativeInfinity);
        int best = last;
        bool isBehind = false;
        for (int i = run.Start; i < last; i++)
        {
            float left = items[i].X, right = left + items[i].Advance * Size;
            (low, high) = (MathF.Min(low, left), MathF.Max(high, right));
            if (items[i].IsStop && point.X >= left && point.X <= right)
            {
                best = i;
                isBehind = point.X > (left + right) / 2 != ((items[i].Level & 1) == 1);
            }
        }

        if (point.X < low || point.X > high)
        {
            return items[point.X < low == run.IsBackwards ? last : run.Start].Index;
        }

        return isBehind ? Math.Min(IndexAfter(items[best].Index), items[last].Index) : items[best].Index;
    }

    /// <summary>The next place for the caret, or the end of the text.</summary>
    public int IndexAfter(int index)
    {
        foreach (ref readonly var item in _reader.Items)
        {
            if (item.IsStop && item.Index > index)
            {
                return item.Index;
            }
        }

        return _reader.Items[^1].Index;
    }

    /// <summary>The place for the caret before this one, or the beginning of the text.</summary>
    public int IndexBefore(int index)
    {
        int found = 0;
        foreach (ref readonly var item in _reader.Items)
        {
            if (item.Index >= index)
            {
                break;
            }

            found = item.IsStop ? item.Index : found;
        }

        return found;
    }

    /// <summary>Adds the area of a part of the text, one for each line: for a selection, a link or the room of a picture.</summary>
    public void AddAreas(int from, int to, List<Area> areas)
    {
        var items = _reader.Items;
        for (int line = 0; line < _runs.Count; line++)
        {
            // What stands side by side on the screen makes one area, whichever way it runs.
            float left = 0, right = float.NaN;
            foreach (int i in LineOrder.Find(items, _runs[line], _order))
            {
                bool isInside = items[i].Index >= from && items[i].Index < to;
                if (isInside)
                {
                    left = float.IsNaN(right) ? items[i].X : left;
                    right = items[i].X + items[i].Advance * Size;
                }

                if (!isInside && !float.IsNaN(right))
                {
                    areas.Add(BoxOf(line, left, right - left));
                    right = float.NaN;
                }
            }

            if (!float.IsNaN(right))
            {
                areas.Add(BoxOf(line, left, right - left));
            }
        }
    }

    /// <summary>The item that begins there or next, and its line.</summary>
    private (int Line, int Item) Find(int index)
    {
        var items = _reader.Items;
        int item = 0, line = 0;
        while (item < items.Length - 1 && (items[item].Index < index || !items[item].IsStop))
        {
            item++;
        }

        while (line < _runs.Count - 1 && _runs[line + 1].Start <= item)
        {
            line++;
        }

        return (line, item);
    }

    private float EdgeOf(in TextItem item, bool isEnd) => item.X + (isEnd != ((item.Level & 1) == 1) ? item.Advance * Size : 0);

    private float TopOf(int line) => _lines[0].Baseline + CapitalHeight / 2 + (.5f - line) * LineHeight;

    private Area BoxOf(int line, float left, float width) =>
        new(new Vector2(left, TopOf(line + 1)), new Vector2(width, LineHeight));
}
