namespace Ostrel.Text;

/// <summary>
/// Finds which characters run from right to left, by the rules of Unicode's annex 9. Even levels run to the right,
/// odd ones to the left, higher ones stand within lower ones.
/// </summary>
internal static class WritingDirection
{
    private const int MostNested = 16;

    /// <summary>A paragraph without letters runs as the one before. Its level is that of the item that ends it.</summary>
    public static void Find(Span<TextItem> items)
    {
        bool isPlain = true;
        foreach (ref readonly var item in items)
        {
            isPlain &= !WritingKinds.IsBackwards(item.Character);
        }

        byte level = 0;
        for (int start = 0, end; !isPlain && start < items.Length; start = end + 1)
        {
            for (end = start; !items[end].EndsLine;)
            {
                end++;
            }

            level = FindFirst(items[start..end]) ?? level;
            items[end].Level = level;
            Find(items[start..end], level, null, 0);
        }
    }

    /// <param name="items">A paragraph or a part of one that is set apart from what surrounds it.</param>
    /// <param name="level">The direction of the whole.</param>
    /// <param name="all">What every character counts as, if the text says so.</param>
    /// <param name="depth">How many parts it lies within.</param>
    private static void Find(Span<TextItem> items, byte level, WritingKind? all, int depth)
    {
        Span<WritingKind> kinds = items.Length <= 2048 ? stackalloc WritingKind[items.Length] : new WritingKind[items.Length];
        for (int i = 0; i < kinds.Length; i++)
        {
            kinds[i] = all ?? WritingKinds.Of(items[i].Character);
            if (depth < MostNested && WritingPart.TryRead(items, i, out var part))
            {
                kinds[i] = part.Kind;
                kinds[(i + 1)..part.End].Fill(WritingKind.Mark);
                i = part.End - 1;
            }
        }

        var own = (level & 1) == 0 ? WritingKind.Left : WritingKind.Right;
        ReadNumbers(kinds, own);
        BracketPairs.Read(items, kinds, own);
        ReadNeutrals(kinds, own);
        for (int i = 0; i < kinds.Length; i++)
        {
            bool isOwn = kinds[i] == own;
            items[i].Level = (byte)(isOwn ? level : own == WritingKind.Left && kinds[i] != WritingKind.Right ? level + 2 : level + 1);
        }

        for (int i = 0; i < kinds.Length && depth < MostNested; i++)
        {
            if (WritingPart.TryRead(items, i, out var part))
            {
                var inside = items[(i + 1)..part.End];
                bool isBackwards = part.IsBackwards ?? FindFirst(inside) == 1;
                Find(inside, (byte)(isBackwards ? (level + 1) | 1 : (level + 2) & ~1), part.All, depth + 1);
                i = part.End - 1;
            }
        }
    }

    /// <summary>The direction of the first letter, if there is any.</summary>
    private static byte? FindFirst(ReadOnlySpan<TextItem> items)
    {
        for (int i = 0; i < items.Length; i++)
        {
            if (WritingPart.TryRead(items, i, out var part) && part.Kind == WritingKind.Neutral)
            {
                i = part.End - 1;
            }
            else if (WritingKinds.Of(items[i].Character) is <= WritingKind.Arabic and var kind)
            {
                return (byte)(kind == WritingKind.Left ? 0 : 1);
            }
        }

        return null;
    }

    private static void ReadNumbers(Span<WritingKind> kinds, WritingKind own)
    {
        var (strong, before) = (own, own);
        for (int i = 0; i < kinds.Length; i++)
        {
            var kind = kinds[i] == WritingKind.Mark ? before : kinds[i];
            kind = kind == WritingKind.Number && strong == WritingKind.Arabic ? WritingKind.ArabicNumber : kind;
            strong = kind <= WritingKind.Arabic ? kind : strong;
            kinds[i] = before = kind;
        }

        for (int i = 1; i + 1 < kinds.Length; i++)
        {
            bool joins = kinds[i - 1] == kinds[i + 1]
                && (kinds[i] == WritingKind.Separator || (kinds[i] == WritingKind.Sign && kinds[i - 1] == WritingKind.Number));
            kinds[i] = joins && kinds[i - 1] is WritingKind.Number or WritingKind.ArabicNumber ? kinds[i - 1] : kinds[i];
        }

        for (int i = 1; i < kinds.Length; i++)
        {
            kinds[i] = kinds[i] == WritingKind.Unit && kinds[i - 1] == WritingKind.Number ? WritingKind.Number : kinds[i];
        }

        for (int i = kinds.Length - 2; i >= 0; i--)
        {
            kinds[i] = kinds[i] == WritingKind.Unit && kinds[i + 1] == WritingKind.Number ? WritingKind.Number : kinds[i];
        }

        strong = own;
        for (int i = 0; i < kinds.Length; i++)
        {
            kinds[i] = kinds[i] switch
            {
                WritingKind.Arabic => WritingKind.Right,
                WritingKind.Number when strong == WritingKind.Left => WritingKind.Left,
                WritingKind.Sign or WritingKind.Separator or WritingKind.Unit => WritingKind.Neutral,
                var kind => kind,
            };
            strong = kinds[i] <= WritingKind.Right ? kinds[i] : strong;
        }
    }

    /// <summary>Blanks and signs follow their neighbours if these agree, else the paragraph.</summary>
    private static void ReadNeutrals(Span<WritingKind> kinds, WritingKind own)
    {
        for (int start = 0, end; start < kinds.Length; start = end)
        {
            for (end = start + 1; kinds[start] == WritingKind.Neutral && end < kinds.Length && kinds[end] == WritingKind.Neutral;)
            {
                end++;
            }

            if (kinds[start] == WritingKind.Neutral)
            {
                var left = start == 0 ? own : WritingKinds.SideOf(kinds[start - 1]);
                var right = end == kinds.Length ? own : WritingKinds.SideOf(kinds[end]);
                kinds[start..end].Fill(left == right ? left : own);
            }
        }
    }
}
