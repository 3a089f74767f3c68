/*
 * Cuts items into lines, paragraph by paragraph: FindParagraphEnd looks for the item that closes
 * one, then FindLineEnd takes as many items as the limit allows, again and again. The closing item
 * belongs to no line, and an empty paragraph still gives one empty line. Balancing first searches
 * for a smaller limit by counting lines with the same FindLineEnd, so that count and result agree.
 */
namespace Ostrel.Text;

/// <summary>Finds where lines end. Lengths are shares of the text size.</summary>
internal static class LineBreaker
{
    public static void Break(ReadOnlySpan<TextItem> items, float limit, bool isBalanced, List<LineRun> lines)
    {
        lines.Clear();
        for (int start = 0; start < items.Length;)
        {
            int end = FindParagraphEnd(items, start);
            float width = isBalanced ? FindEvenLimit(items, start, end, limit) : limit;
            do
            {
                int next = FindLineEnd(items, start, end, width);
                // The flag comes from the item that closes the paragraph, so all lines of a
                // paragraph share it.
                lines.Add(new LineRun(start, next, (items[end].Level & 1) == 1));
                start = next;
            }
            while (start < end);

            start = end + 1;
        }
    }

    public static int CountLines(ReadOnlySpan<TextItem> items, float limit)
    {
        int count = 0;
        for (int start = 0, end; start < items.Length; start = end + 1)
        {
            end = FindParagraphEnd(items, start);
            count += CountLines(items, start, end, limit);
        }

        return count;
    }

    /// <summary>The longest stretch that can't be broken without breaking a word; without wrapping the longest line.</summary>
    public static float FindLongestPiece(ReadOnlySpan<TextItem> items, bool wraps)
    {
        float longest = 0, length = 0, blanks = 0;
        foreach (ref readonly var item in items)
        {
            if (item.EndsLine || (wraps && item.CanStartLine))
            {
                length = blanks = 0;
            }

            if (item.IsBlank)
            {
                // Blanks wait in a sum of their own until something follows: without wrapping,
                // advances of 2, a blank 1 and 3 give 6, while a blank at the end adds nothing.
                blanks += item.Advance;
                continue;
            }

            length += blanks + item.Advance;
            blanks = 0;
            longest = MathF.Max(longest, length);
        }

        return longest;
    }

    /// <summary>Without the blanks at its end.</summary>
    public static float Measure(ReadOnlySpan<TextItem> items, LineRun line)
    {
        int end = line.End;
        while (end > line.Start && items[end - 1].IsBlank)
        {
            end--;
        }

        float width = 0;
        foreach (ref readonly var item in items[line.Start..end])
        {
            width += item.Advance;
        }

        return width;
    }

    private static int CountLines(ReadOnlySpan<TextItem> items, int start, int end, float limit)
    {
        int count = 0;
        do
        {
            start = FindLineEnd(items, start, end, limit);
            count++;
        }
        while (start < end);

        return count;
    }

    /// <summary>The narrowest limit that needs no more lines.</summary>
    private static float FindEvenLimit(ReadOnlySpan<TextItem> items, int start, int end, float limit)
    {
        int count = CountLines(items, start, end, limit);
        // Beginning at the longest piece keeps the search from cutting words just to make the
        // lines even.
        float low = FindLongestPiece(items[start..end], wraps: true), high = limit;
        if (count == 1 || low >= high)
        {
            return limit;
        }

        // Twelve halvings leave 1/4096 of the span: of 20, about 0.005. High only moves to limits
        // that need no more than count lines, so it is the one to return.
        for (int i = 0; i < 12; i++)
        {
            float middle = (low + high) / 2;
            (low, high) = CountLines(items, start, end, middle) > count ? (middle, high) : (low, middle);
        }

        return high;
    }

    /// <summary>
    /// Has no bound of its own: the last item must have EndsLine set.
    /// </summary>
    private static int FindParagraphEnd(ReadOnlySpan<TextItem> items, int start)
    {
        while (!items[start].EndsLine)
        {
            start++;
        }

        return start;
    }

    private static int FindLineEnd(ReadOnlySpan<TextItem> items, int start, int end, float limit)
    {
        float width = 0;
        int lastChance = start;
        for (int i = start; i < end; i++)
        {
            // Noted before the width is tested, so an item that is too much but may start a line
            // begins the next one.
            lastChance = items[i].CanStartLine ? i : lastChance;
            width += items[i].Advance;
            // Blanks may hang over the limit. The first item is taken however wide it is, as a
            // line without items would keep the callers' loops from moving on. With limit 5 and
            // advances 3, blank 1 and 3, the third item makes 7 and the line ends before it, if it
            // can start one.
            if (width > limit && !items[i].IsBlank && i > start)
            {
                return lastChance > start ? lastChance : FindCharacterEnd(items, start, i, end);
            }
        }

        return end;
    }

    /// <summary>Breaks a word that is too long for a line: before the item that is too much, but not within a character.</summary>
    private static int FindCharacterEnd(ReadOnlySpan<TextItem> items, int start, int tooMuch, int end)
    {
        int at = tooMuch;
        while (at > start && !items[at].CanCut)
        {
            at--;
        }

        // No cut fits, so the line becomes longer than the limit, up to the next cut or the
        // paragraph's end. From start 4, with 5 and 6 not to be cut but 7, the result is 7.
        if (at == start)
        {
            for (at = start + 1; at < end && !items[at].CanCut;)
            {
                at++;
            }
        }

        return at;
    }
}
