using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;

namespace Ostrel.UI;

/// <summary>Stretches a picture but for its border.</summary>
internal static class NineSlice
{
    public static void Add(QuadList quads, Sprite sprite, Area place, Ink ink)
    {
        var border = sprite.Border;

        // A picture that stretches in one direction only is enlarged as a whole in the other one.
        float scale = border.Y + border.W == 0 ? place.Size.Y / sprite.Size.Y : border.X + border.Z == 0 ? place.Size.X / sprite.Size.X : 1;

        // Round corners stay round, so both directions shrink alike.
        float edge = scale * MathF.Min(Fit(place.Size.X, (border.X + border.Z) * scale), Fit(place.Size.Y, (border.Y + border.W) * scale));
        Span<float> x = [0, border.X * edge, place.Size.X - border.Z * edge, place.Size.X];
        Span<float> y = [0, border.W * edge, place.Size.Y - border.Y * edge, place.Size.Y];
        Span<float> u = [0, border.X / sprite.Size.X, 1 - border.Z / sprite.Size.X, 1];
        Span<float> v = [1, 1 - border.W / sprite.Size.Y, border.Y / sprite.Size.Y, 0];
        var (left, right) = Cut(u[1], u[2], (x[2] - x[1]) / (sprite.Size.X * scale));
        var (low, high) = Cut(v[1], v[2], (y[2] - y[1]) / (sprite.Size.Y * scale));
        for (int row = 0; row < 3; row++)
        {
            for (int column = 0; column < 3; column++)
            {
                var size = new Vector2(x[column + 1] - x[column], y[row + 1] - y[row]);
                if (size.X <= 0 || size.Y <= 0)
                {
                    continue;
                }

                var (from, to) = column == 1 ? (left, right) : (u[column], u[column + 1]);
                var (under, over) = row == 1 ? (low, high) : (v[row], v[row + 1]);
                var source = new Area(
                    sprite.Source.Corner + sprite.Source.Size * new Vector2(from, over),
                    sprite.Source.Size * new Vector2(to - from, under - over));
                quads.Add(sprite.Page, new Area(place.Corner + new Vector2(x[column], y[row]), size), source, ink);
            }
        }
    }

    /// <summary>A middle that has less room than it is wide shows a part of itself: squeezed in one direction it would look washed out.</summary>
    private static (float From, float To) Cut(float from, float to, float room)
    {
        float length = MathF.Min(MathF.Abs(to - from), MathF.Max(room, 0)) * MathF.Sign(to - from);
        return ((from + to - length) / 2, (from + to + length) / 2);
    }

    /// <summary>Where there is less room than the border needs, it shrinks.</summary>
    private static float Fit(float room, float border) => border > room && border > 0 ? room / border : 1;
}
