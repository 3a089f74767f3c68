using System.Globalization;
using HarfBuzzSharp;

namespace Ostrel.Text;

/// <summary>Finds the direction of brackets, so that both of a pair embrace what they should.</summary>
internal static class BracketPairs
{
    /// <summary>A pair runs as the text if that stands in it, else as what it holds if that goes on what stands before.</summary>
    /// <param name="items">The text.</param>
    /// <param name="kinds">What its characters count as; letters and numbers have been read.</param>
    /// <param name="own">The direction of the text.</param>
    public static void Read(ReadOnlySpan<TextItem> items, Span<WritingKind> kinds, WritingKind own)
    {
        var before = own;
        for (int i = 0; i < kinds.Length; i++)
        {
            if (kinds[i] == WritingKind.Neutral && FindEnd(items, i) is > 0 and var end)
            {
                bool hasOwn = false, hasOther = false;
                foreach (var kind in kinds[i..end])
                {
                    hasOwn |= WritingKinds.SideOf(kind) == own;
                    hasOther |= kind != WritingKind.Neutral && WritingKinds.SideOf(kind) != own;
                }

                if (hasOwn || hasOther)
                {
                    kinds[i] = kinds[end] = hasOwn ? own : before;
                }
            }

            before = kinds[i] == WritingKind.Neutral ? before : WritingKinds.SideOf(kinds[i]);
        }
    }

    /// <summary>The place of the bracket that closes the one here; 0 if there is none.</summary>
    private static int FindEnd(ReadOnlySpan<TextItem> items, int start)
    {
        int opening = items[start].Character, depth = 0;
        if (CharUnicodeInfo.GetUnicodeCategory(opening) != UnicodeCategory.OpenPunctuation)
        {
            return 0;
        }

        int closing = UnicodeFunctions.Default.GetMirroring(opening);
        for (int i = start; i < items.Length; i++)
        {
            depth += items[i].Character == opening ? 1 : items[i].Character == closing ? -1 : 0;
            if (depth == 0)
            {
                return i;
            }
        }

        return 0;
    }
}
