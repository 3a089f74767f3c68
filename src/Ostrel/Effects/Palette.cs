using System.Numerics;
using Ostrel.Drawing;

namespace Ostrel.Effects;

/// <summary>The colours of one thing, from light to shade. Effects name them instead of fixed colours.</summary>
public sealed record Palette(Vector3 Light, Vector3 Base, Vector3 Shade, Vector3 Tint)
{
    public static readonly Palette White = new(Vector3.One, Vector3.One, Vector3.One, Vector3.One);

    internal static Vector3 ParseColour(string text) => Colour.TryParse(text, out var colour)
        ? new Vector3(colour.R, colour.G, colour.B) / 255
        : throw new FormatException($"'{text}' is no colour; write #RRGGBB, light, base, shade or tint");
}
