/*
 * Converts colours from bytes to hue, saturation and brightness and back, so that they can be
 * mixed by hue.
 */
using Ostrel.Drawing;

namespace Velmora.Spare;

/// <summary>A colour by hue (a share of the full turn), saturation, brightness and alpha, all from 0 to 1.</summary>
public record struct HSBColor(float h, float s, float b, float a = 1)
{
    public HSBColor(Colour colour)
        : this(0, 0, Math.Max(colour.R, Math.Max(colour.G, colour.B)) / 255f, colour.A / 255f)
    {
        float red = colour.R / 255f, green = colour.G / 255f, blue = colour.B / 255f;
        float spread = b - Math.Min(red, Math.Min(green, blue));
        if (spread > 0)
        {
            // A spread above 0 means that b is above 0 too, so this can't divide by zero; greys
            // skip it and keep hue and saturation 0.
            s = spread / b;
            float sector = b == red ? (green - blue) / spread : b == green ? 2 + ((blue - red) / spread) : 4 + ((red - green) / spread);
            // The sector can be as low as -1, hence the 6: magenta (255, 0, 255) gives -1, then 5
            // / 6.
            h = (sector + 6) / 6 % 1;
        }
    }

    /// <summary>Mixes two colours; the hue goes the shorter way round.</summary>
    public static HSBColor Lerp(HSBColor from, HSBColor to, float share)
    {
        float way = to.h - from.h;
        // From .9 to .1 the way is -.8; less its rounded value -1 it becomes .2, across the end of
        // the circle.
        way -= MathF.Round(way);
        return new HSBColor(
            (from.h + (way * share) + 1) % 1,
            float.Lerp(from.s, to.s, share),
            float.Lerp(from.b, to.b, share),
            float.Lerp(from.a, to.a, share));
    }

    public readonly Colour ToColor()
    {
        var (hue, saturation, brightness) = (h, s, b);
        return new Colour(Channel(5), Channel(3), Channel(1), (byte)MathF.Round(a * 255));

        byte Channel(int offset)
        {
            float sector = (offset + (hue * 6)) % 6;
            // For pure red the offsets 5, 3 and 1 give the parts 0, 1 and 1, thus 255, 0 and 0.
            float part = Math.Clamp(Math.Min(sector, 4 - sector), 0, 1);
            return (byte)MathF.Round(255 * brightness * (1 - (saturation * part)));
        }
    }
}
