using System.Globalization;
using Ostrel.Drawing;

namespace Ostrel.Text;

/// <summary>A tag within a text.</summary>
/// <param name="Kind">What it does.</param>
/// <param name="Length">Its characters.</param>
/// <param name="Colour">The colour that it begins.</param>
/// <param name="Room">The width that it keeps free, in canvas units.</param>
internal readonly record struct TextTag(TextTagKind Kind, int Length, Colour Colour = default, float Room = 0)
{
    /// <summary>Says false for what only looks like a tag.</summary>
    public static bool TryRead(ReadOnlySpan<char> text, out TextTag tag)
    {
        const string colour = "<color=", colourEnd = "</color>", picture = "<quad ";
        tag = default;
        int length = text.IndexOf('>') + 1;
        if (length == 0)
        {
            return false;
        }

        text = text[..length];
        if (text.SequenceEqual(colourEnd))
        {
            tag = new TextTag(TextTagKind.ColourEnd, length);
        }
        else if (text.StartsWith(colour) && Colour.TryParse(text[colour.Length..^1], out var value))
        {
            tag = new TextTag(TextTagKind.Colour, length, value);
        }
        else if (text.StartsWith(picture) && text.EndsWith("/>") && Number(text, " size=") is { } size)
        {
            tag = new TextTag(TextTagKind.Picture, length, Room: size * (Number(text, " width=") ?? 1));
        }

        return tag.Length > 0;
    }

    private static float? Number(ReadOnlySpan<char> tag, string name)
    {
        int at = tag.IndexOf(name);
        var rest = at < 0 ? [] : tag[(at + name.Length)..];
        int end = rest.IndexOfAny(' ', '/');
        rest = end < 0 ? [] : rest[..end];
        return float.TryParse(rest, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out float value) ? value : null;
    }
}
