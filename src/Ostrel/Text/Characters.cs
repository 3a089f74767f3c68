using System.Globalization;
using System.Text;

namespace Ostrel.Text;

/// <summary>What the layout must know about a character.</summary>
internal static class Characters
{
    private const string NotAtLineStart =
        "!%),.:;?]}”’»…、。〉》」』】〕〗ー々ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ！％），．：；？］｝｡｣､･";

    private const string NotAtLineEnd = "([{“‘«〈《「『【〔〖（［｛｢";

    /// <summary>Old characters that have become emoji; the newer ones lie together.</summary>
    private const string Emoji =
        "⌚⌛⏩⏪⏫⏬⏰⏳◽◾☔☕♈♉♊♋♌♍♎♏♐♑♒♓♿⚓⚡⚪⚫⚽⚾⛄⛅⛎⛔⛪⛲⛳⛵⛺⛽✅✊✋✨❌❎❓❔❕❗➕➖➗➰➿⬛⬜⭐⭕";

    public static bool EndsLine(int character) => character is '\n' or '\r' or 0x85 or 0x2028 or 0x2029;

    /// <summary>A blank at which a line may end.</summary>
    public static bool IsBlank(int character) => character is ' ' or '\t' or 0x200B
        || (character > 0xFF && character is not (0x2007 or 0x202F) && CategoryOf(character) == UnicodeCategory.SpaceSeparator);

    /// <summary>It steers others or belongs to them, and is never seen itself.</summary>
    public static bool IsInvisible(int character) => character is 0x34F or 0x115F or 0x1160 or 0x3164 or 0xFFA0
        or (>= 0x180B and <= 0x180F) or (>= 0xFE00 and <= 0xFE0F) or (>= 0xE0000 and <= 0xE0FFF)
        || CategoryOf(character) is UnicodeCategory.Control or UnicodeCategory.Format;

    /// <summary>Whether a reader expects a coloured picture.</summary>
    /// <param name="text">What a reader takes for one character.</param>
    public static bool IsPicture(ReadOnlySpan<char> text)
    {
        const char first = '⌚', asText = '\uFE0E', asPicture = '\uFE0F';
        if (text.Length == 1 && text[0] < first)
        {
            return false;
        }

        if (text.IndexOfAny(asText, asPicture) is >= 0 and var wish)
        {
            return text[wish] == asPicture;
        }

        Rune.DecodeFromUtf16(text, out var character, out _);
        return character.Value is >= 0x1F000 and < 0x20000 || Holds(Emoji, character.Value);
    }

    public static bool CanBreakBetween(int left, int right)
    {
        if (IsBlank(right))
        {
            return false;
        }

        if (IsBlank(left))
        {
            return true;
        }

        return IsIdeographic(left) || IsIdeographic(right)
            ? !Holds(NotAtLineStart, right) && !Holds(NotAtLineEnd, left)
            : left is '-' or '/' or '\\' or 0x2010 or 0x2013 or 0x2014 && right <= 0xFFFF && char.IsLetter((char)right);
    }

    /// <summary>Chinese and Japanese are written without blanks; a line may end after any character.</summary>
    private static bool IsIdeographic(int character) => character is (>= 0x2E80 and <= 0x9FFF and not (>= 0x3130 and <= 0x318F))
        or (>= 0xF900 and <= 0xFAFF) or (>= 0xFE30 and <= 0xFE4F) or (>= 0xFF01 and <= 0xFF9F) or (>= 0x20000 and <= 0x3FFFF);

    private static bool Holds(string characters, int character) => character <= 0xFFFF && characters.Contains((char)character);

    private static UnicodeCategory CategoryOf(int character) => CharUnicodeInfo.GetUnicodeCategory(character);
}
