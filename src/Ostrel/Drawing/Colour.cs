/*
 * Holds a colour as four bytes and converts it to and from hex text. Parse leans on TryParse and
 * turns its false into an exception, while ToString writes what both can read back.
 */
using System.Globalization;

namespace Ostrel.Drawing;

/// <summary>A colour as people write it: alpha is not multiplied in.</summary>
public readonly record struct Colour(byte R, byte G, byte B, byte A = 255)
{
    public static Colour White { get; } = new(255, 255, 255);

    public static Colour Black { get; } = new(0, 0, 0);

    /// <summary>
    /// White rather than black, so a Lerp between this and White changes only the alpha.
    /// </summary>
    public static Colour Clear { get; } = new(255, 255, 255, 0);

    /// <summary>Reads <c>#RRGGBB</c> or <c>#RRGGBBAA</c>.</summary>
    public static Colour Parse(ReadOnlySpan<char> text) =>
        TryParse(text, out var colour) ? colour : throw new FormatException($"'{text}' is no colour; write #RRGGBB or #RRGGBBAA.");

    public static bool TryParse(ReadOnlySpan<char> text, out Colour colour)
    {
        colour = White;
        if (text.Length is not (7 or 9) || text[0] != '#'
            || !uint.TryParse(text[1..], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint value))
        {
            return false;
        }

        // Six digits get an opaque alpha appended, so both lengths unpack alike: #FF8000 becomes
        // FF8000FF.
        value = text.Length == 7 ? (value << 8) | 255 : value;
        colour = new Colour((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value);
        return true;
    }

    public static Colour Lerp(Colour from, Colour to, float share)
    {
        // Keeps each mixed part between its two ends and so within what a byte can hold.
        share = Math.Clamp(share, 0, 1);
        return new Colour(Mix(from.R, to.R), Mix(from.G, to.G), Mix(from.B, to.B), Mix(from.A, to.A));

        byte Mix(byte a, byte b) => (byte)MathF.Round(a + (b - a) * share);
    }

    /// <param name="alpha">From 0 to 1.</param>
    public Colour WithAlpha(float alpha) => this with { A = (byte)MathF.Round(Math.Clamp(alpha, 0, 1) * 255) };

    public override string ToString() => A == 255 ? $"#{R:X2}{G:X2}{B:X2}" : $"#{R:X2}{G:X2}{B:X2}{A:X2}";
}
