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
        float fitX = Fit(place.Size.X, (border.X + border.Z) * scale), fitY = Fit(place.Size.Y, (border.Y + border.W) * scale);
        Span<float> x = [0, border.X * scale * fitX, place.Size.X - border.Z * scale * fitX, place.Size.X];
        Span<float> y = [0, border.W * scale * fitY, place.Size.Y - border.Y * scale * fitY, place.Size.Y];
        Span<float> u = [0, border.X / sprite.Size.X, 1 - border.Z / sprite.Size.X, 1];
        Span<float> v = [1, 1 - border.W / sprite.Size.Y, border.Y / sprite.Size.Y, 0];
        for (int row = 0; row < 3; row++)
        {
            for (int column = 0; column < 3; column++)
            {
                var size = new Vector2(x[column + 1] - x[column], y[row + 1] - y[row]);
                if (size.X <= 0 || size.Y <= 0)
                {
                    continue;
                }

                var source = new Area(
                    sprite.Source.Corner + sprite.Source.Size * new Vector2(u[column], v[row + 1]),
                    sprite.Source.Size * new Vector2(u[column + 1] - u[column], v[row] - v[row + 1]));
                quads.Add(sprite.Page, new Area(place.Corner + new Vector2(x[column], y[row]), size), source, ink);
            }
        }
    }

    /// <summary>Where there is less room than the border needs, it shrinks.</summary>
    private static float Fit(float room, float border) => border > room && border > 0 ? room / border : 1;
}
