/*
 * Sorts code points into the kinds that decide the order of a text of mixed direction. Of asks for
 * the Unicode category first, then for single characters and ranges, and falls back on IsBackwards
 * for what is left of the right-to-left blocks. SideOf narrows a kind down to left, right or
 * neutral. Each answer depends on the argument alone, so nothing is kept between calls.
 */
using System.Globalization;

namespace Ostrel.Text;

/// <summary>Tells how characters behave where texts of both directions meet.</summary>
internal static class WritingKinds
{
    /// <summary>Whether a text with it can't simply run from left to right.</summary>
    public static bool IsBackwards(int character) => character is (>= 0x590 and < 0x900) or 0x200F or 0x202B or 0x202E or 0x2067
        or (>= 0xFB1D and < 0xFE00) or (>= 0xFE70 and < 0xFF00) or (>= 0x10800 and < 0x11000) or (>= 0x1E800 and < 0x1F000);

    /// <summary>Beside blanks and signs, numbers count as running to the left.</summary>
    public static WritingKind SideOf(WritingKind kind) =>
        kind is WritingKind.Left or WritingKind.Neutral ? kind : WritingKind.Right;

    /// <summary>
    /// Takes a whole code point, not half of a surrogate pair; GetUnicodeCategory throws for values
    /// outside 0 to 0x10FFFF.
    /// </summary>
    public static WritingKind Of(int character)
    {
        // These cases must come before the ranges below, which would swallow them: 0x663 is a
        // digit and gives ArabicNumber here, but lies in 0x600 to 0x7C0 and would otherwise count
        // as Arabic. Digits that no case takes go on to the second switch, where 0x967 ends as
        // Left because DecimalDigitNumber sorts before LetterNumber.
        switch (CharUnicodeInfo.GetUnicodeCategory(character))
        {
            case UnicodeCategory.DecimalDigitNumber when character is < 0x80 or (>= 0x6F0 and <= 0x6F9):
                return WritingKind.Number;
            case UnicodeCategory.DecimalDigitNumber when character is >= 0x660 and <= 0x669:
                return WritingKind.ArabicNumber;
            case UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark:
                return WritingKind.Mark;
            case UnicodeCategory.Format:
                return character switch
                {
                    0x200E => WritingKind.Left,
                    0x200F => WritingKind.Right,
                    0x61C => WritingKind.Arabic,
                    _ => WritingKind.Mark,
                };
        }

        return character switch
        {
            '+' or '-' => WritingKind.Sign,
            ',' or '.' or '/' or ':' or 0xA0 or 0x60C => WritingKind.Separator,
            '#' or '%' or 0xB0 or 0x66A => WritingKind.Unit,

            // The decimal point and the thousands' mark of Arabic and Persian numbers.
            0x66B or 0x66C => WritingKind.ArabicNumber,
            (>= 0x600 and < 0x7C0) or (>= 0x860 and < 0x900) or (>= 0xFB50 and < 0xFE00) or (>= 0xFE70 and < 0xFF00) or (>= 0x1EE00 and < 0x1EF00) =>
                WritingKind.Arabic,
            _ when IsBackwards(character) => WritingKind.Right,
            _ => CharUnicodeInfo.GetUnicodeCategory(character) switch
            {
                UnicodeCategory.CurrencySymbol => WritingKind.Unit,
                <= UnicodeCategory.LetterNumber => WritingKind.Left,
                _ => WritingKind.Neutral,
            },
        };
    }
}
