using System.Numerics;

namespace Ostrel.Text;

/// <summary>The three kinds of gradients that coloured fonts know, as the colour at each place.</summary>
internal static class Gradient
{
    /// <param name="line">Its colours.</param>
    /// <param name="from">Where they begin.</param>
    /// <param name="to">Where they end.</param>
    /// <param name="side">From the beginning to here the colour stays the same.</param>
    public static Func<Vector2, Vector4> Along(ColourLine line, Vector2 from, Vector2 to, Vector2 side)
    {
        var (way, still) = (to - from, side - from);
        if (still.LengthSquared() > 0)
        {
            way -= Vector2.Dot(way, still) / still.LengthSquared() * still;
        }

        return place => line.At(Vector2.Dot(place - from, way) / way.LengthSquared());
    }

    /// <summary>From one circle to another.</summary>
    public static Func<Vector2, Vector4> Round(ColourLine line, Vector2 centre, float radius, Vector2 endCentre, float endRadius)
    {
        var way = endCentre - centre;
        float growth = endRadius - radius, a = way.LengthSquared() - growth * growth;
        return place =>
        {
            // The last of the circles between and beyond the two that runs through the place.
            var distance = place - centre;
            float b = Vector2.Dot(distance, way) + radius * growth, c = distance.LengthSquared() - radius * radius;
            if (a == 0)
            {
                return line.At(c / (2 * b));
            }

            float root = MathF.Sqrt(b * b - a * c);
            float last = MathF.Max((b + root) / a, (b - root) / a), other = MathF.Min((b + root) / a, (b - root) / a);
            return radius + last * growth >= 0 ? line.At(last) : radius + other * growth >= 0 ? line.At(other) : Vector4.Zero;
        };
    }

    /// <summary>Round a centre, against the clock.</summary>
    public static Func<Vector2, Vector4> Turning(ColourLine line, Vector2 centre, float from, float to) => place =>
    {
        float angle = MathF.Atan2(place.Y - centre.Y, place.X - centre.X);
        return line.At(((angle < 0 ? angle + MathF.Tau : angle) - from) / (to - from));
    };
}
