namespace Ostrel.Text;

/// <summary>A part of a text that invisible characters set apart, as messengers do with names and numbers.</summary>
/// <param name="End">The place after it, where the character that ends it stands.</param>
/// <param name="Kind">What the part as a whole counts as for the text around it.</param>
/// <param name="IsBackwards">Its direction; that of its first letter if none is given.</param>
/// <param name="All">What every character in it counts as, if the text says so.</param>
internal readonly record struct WritingPart(int End, WritingKind Kind, bool? IsBackwards, WritingKind? All)
{
    private const int Leave = 0x202C, LeaveApart = 0x2069;

    public static bool TryRead(ReadOnlySpan<TextItem> items, int start, out WritingPart part)
    {
        const WritingKind left = WritingKind.Left, right = WritingKind.Right, apart = WritingKind.Neutral;
        part = items[start].Character switch
        {
            0x202A => new(0, left, false, null),
            0x202B => new(0, right, true, null),
            0x202D => new(0, left, false, left),
            0x202E => new(0, right, true, right),
            0x2066 => new(0, apart, false, null),
            0x2067 => new(0, apart, true, null),
            0x2068 => new(0, apart, null, null),
            _ => new(-1, apart, null, null),
        };
        if (part.End < 0)
        {
            return false;
        }

        part = part with { End = FindEnd(items, start, part.Kind == apart) };
        return true;
    }

    private static int FindEnd(ReadOnlySpan<TextItem> items, int start, bool isApart)
    {
        int depth = 0;
        for (int i = start; i < items.Length; i++)
        {
            int character = items[i].Character;
            bool begins = isApart ? character is >= 0x2066 and <= 0x2068 : character is >= 0x202A and <= 0x202E and not Leave;
            depth += begins ? 1 : character == (isApart ? LeaveApart : Leave) ? -1 : 0;
            if (depth == 0)
            {
                return i;
            }
        }

        return items.Length;
    }
}
