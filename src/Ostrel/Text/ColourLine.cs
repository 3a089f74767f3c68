using System.Numerics;

namespace Ostrel.Text;

/// <summary>The colours of a gradient. They are numbers from 0 to 1, multiplied by alpha.</summary>
/// <param name="stops">In the order of their places.</param>
/// <param name="rule">Beyond the ends: 0 their colours go on, 1 it begins again, 2 it runs back.</param>
internal sealed class ColourLine(ColourStop[] stops, int rule)
{
    public Vector4 At(float place)
    {
        if (stops.Length == 0 || float.IsNaN(place))
        {
            return Vector4.Zero;
        }

        float first = stops[0].Place, length = stops[^1].Place - first;
        if (rule > 0 && length > 0)
        {
            float times = (place - first) / length, share = times - MathF.Floor(times);
            place = first + length * (rule == 2 && ((long)MathF.Floor(times) & 1) != 0 ? 1 - share : share);
        }

        int next = 0;
        while (next < stops.Length && stops[next].Place <= place)
        {
            next++;
        }

        if (next == 0 || next == stops.Length)
        {
            return ToInk(stops[next == 0 ? 0 : ^1].Colour);
        }

        float from = stops[next - 1].Place;
        return Vector4.Lerp(ToInk(stops[next - 1].Colour), ToInk(stops[next].Colour), (place - from) / (stops[next].Place - from));
    }

    /// <param name="colour">Blue, green, red, alpha, from the highest byte on.</param>
    public static Vector4 ToInk(uint colour)
    {
        float alpha = (colour & 0xFF) / 255f;
        return new Vector4((colour >> 8 & 0xFF) / 255f * alpha, (colour >> 16 & 0xFF) / 255f * alpha, (colour >> 24) / 255f * alpha, alpha);
    }
}
