using System.Globalization;
using HarfBuzzSharp;

namespace Ostrel.Text;

/// <summary>
/// Finds which characters run from right to left, by the rules of Unicode's annex 9 without its control characters.
/// Even levels run to the right, odd ones to the left.
/// </summary>
internal static class WritingDirection
{
    private enum Kind : byte
    {
        Left, Right, Arabic, Number, ArabicNumber, Sign, Separator, Unit, Mark, Neutral,
    }

    public static void Find(Span<TextItem> items)
    {
        bool isPlain = true;
        foreach (ref readonly var item in items)
        {
            isPlain &= item.Character < 0x590;
        }

        for (int start = 0, end; !isPlain && start < items.Length; start = end + 1)
        {
            for (end = start; !items[end].EndsLine;)
            {
                end++;
            }

            FindInParagraph(items[start..(end + 1)]);
        }
    }

    private static void FindInParagraph(Span<TextItem> items)
    {
        Span<Kind> kinds = items.Length <= 4096 ? stackalloc Kind[items.Length] : new Kind[items.Length];
        for (int i = 0; i < kinds.Length; i++)
        {
            kinds[i] = KindOf(items[i].Character);
        }

        int first = kinds.IndexOfAny(Kind.Left, Kind.Right, Kind.Arabic);
        byte level = (byte)(first >= 0 && kinds[first] != Kind.Left ? 1 : 0);
        var own = level == 0 ? Kind.Left : Kind.Right;
        ReadNumbers(kinds, own);
        ReadNeutrals(kinds, own);
        for (int i = 0; i < kinds.Length; i++)
        {
            items[i].Level = kinds[i] switch
            {
                Kind.Left => (byte)(level * 2),
                Kind.Right => 1,
                _ => 2,
            };
        }

        items[^1].Level = level;
    }

    private static void ReadNumbers(Span<Kind> kinds, Kind own)
    {
        var (strong, before) = (own, own);
        for (int i = 0; i < kinds.Length; i++)
        {
            var kind = kinds[i] == Kind.Mark ? before : kinds[i];
            kind = kind == Kind.Number && strong == Kind.Arabic ? Kind.ArabicNumber : kind;
            strong = kind <= Kind.Arabic ? kind : strong;
            kinds[i] = before = kind;
        }

        for (int i = 1; i + 1 < kinds.Length; i++)
        {
            bool joins = kinds[i - 1] == kinds[i + 1] && (kinds[i] == Kind.Separator || (kinds[i] == Kind.Sign && kinds[i - 1] == Kind.Number));
            kinds[i] = joins && kinds[i - 1] is Kind.Number or Kind.ArabicNumber ? kinds[i - 1] : kinds[i];
        }

        for (int i = 1; i < kinds.Length; i++)
        {
            kinds[i] = kinds[i] == Kind.Unit && kinds[i - 1] == Kind.Number ? Kind.Number : kinds[i];
        }

        for (int i = kinds.Length - 2; i >= 0; i--)
        {
            kinds[i] = kinds[i] == Kind.Unit && kinds[i + 1] == Kind.Number ? Kind.Number : kinds[i];
        }

        strong = own;
        for (int i = 0; i < kinds.Length; i++)
        {
            kinds[i] = kinds[i] switch
            {
                Kind.Arabic => Kind.Right,
                Kind.Number when strong == Kind.Left => Kind.Left,
                Kind.Sign or Kind.Separator or Kind.Unit => Kind.Neutral,
                var kind => kind,
            };
            strong = kinds[i] <= Kind.Right ? kinds[i] : strong;
        }
    }

    /// <summary>Blanks and signs follow their neighbours if these agree, else the paragraph.</summary>
    private static void ReadNeutrals(Span<Kind> kinds, Kind own)
    {
        for (int start = 0, end; start < kinds.Length; start = end)
        {
            for (end = start + 1; kinds[start] == Kind.Neutral && end < kinds.Length && kinds[end] == Kind.Neutral;)
            {
                end++;
            }

            if (kinds[start] == Kind.Neutral)
            {
                var left = start == 0 ? own : kinds[start - 1] == Kind.Left ? Kind.Left : Kind.Right;
                var right = end == kinds.Length ? own : kinds[end] == Kind.Left ? Kind.Left : Kind.Right;
                kinds[start..end].Fill(left == right ? left : own);
            }
        }
    }

    private static Kind KindOf(int character)
    {
        switch (CharUnicodeInfo.GetUnicodeCategory(character))
        {
            case UnicodeCategory.DecimalDigitNumber:
                return character is < 0x80 or (>= 0x6F0 and <= 0x6F9) ? Kind.Number : character is >= 0x660 and <= 0x669 ? Kind.ArabicNumber : Kind.Left;
            case UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark:
                return Kind.Mark;
            case UnicodeCategory.Format:
                return character == 0x200E ? Kind.Left : character == 0x200F ? Kind.Right : Kind.Mark;
            case UnicodeCategory.CurrencySymbol:
                return Kind.Unit;
            case <= UnicodeCategory.OtherLetter or UnicodeCategory.SpacingCombiningMark or UnicodeCategory.LetterNumber:
                var script = UnicodeFunctions.Default.GetScript(character);
                return script.HorizontalDirection != Direction.RightToLeft ? Kind.Left
                    : script == Script.Arabic || script == Script.Syriac || script == Script.Thaana ? Kind.Arabic : Kind.Right;
            default:
                return character switch
                {
                    '+' or '-' => Kind.Sign,
                    ',' or '.' or '/' or ':' or 0xA0 or 0x60C => Kind.Separator,
                    '#' or '%' or 0xB0 or 0x66A => Kind.Unit,
                    _ => Kind.Neutral,
                };
        }
    }
}
