/*
 * Combines two colours by a numbered mode and averages the pixels under a rectangle. For modes
 * below 13, Mix weighs both colours with shares taken from their alphas. Higher modes go to the
 * Tint methods, which work channel by channel on colours freed of their alpha. Mean brings the
 * bytes of a picture into the range that Mix works in. Nothing is kept between calls.
 */
using System.Numerics;
using Ostrel.Drawing;

namespace Ostrel.Text;

/// <summary>Mixes pixels whose colours are numbers from 0 to 1, multiplied by alpha.</summary>
internal static class Blending
{
    /// <param name="mode">HarfBuzz's number for the way.</param>
    /// <param name="upper">What comes on top.</param>
    /// <param name="lower">What is there.</param>
    public static Vector4 Mix(int mode, Vector4 upper, Vector4 lower)
    {
        const int firstTint = 13;
        if (mode >= firstTint)
        {
            return Tint(mode, upper, lower);
        }

        // Mode 3 has no arm and lands in the last one, where an upper alpha of .25 lets .75 of the
        // lower colour through.
        var (upperShare, lowerShare) = mode switch
        {
            0 => (0, 0),
            1 => (1, 0),
            2 => (0, 1),
            4 => (1 - lower.W, 1),
            5 => (lower.W, 0),
            6 => (0, upper.W),
            7 => (1 - lower.W, 0),
            8 => (0, 1 - upper.W),
            9 => (lower.W, 1 - upper.W),
            10 => (1 - lower.W, upper.W),
            11 => (1 - lower.W, 1 - upper.W),
            12 => (1, 1),
            _ => (1f, 1 - upper.W),
        };
        // Mode 12 adds both colours whole, so .8 and .7 have to be cut to 1.
        return Vector4.Min(upper * upperShare + lower * lowerShare, Vector4.One);
    }

    /// <summary>The mean colour of a rectangle; beyond the picture there is nothing.</summary>
    public static Vector4 Mean(Page picture, Vector2 from, Vector2 to)
    {
        var sum = Vector4.Zero;
        for (int y = Math.Max((int)from.Y, 0); y < to.Y && y < picture.Height; y++)
        {
            // A pixel weighs as much as the rectangle covers of it: from 1.25 to 3, pixel 1 counts
            // .75 and pixel 2 counts 1.
            float height = MathF.Min(y + 1, to.Y) - MathF.Max(y, from.Y);
            for (int x = Math.Max((int)from.X, 0); x < to.X && x < picture.Width; x++)
            {
                float width = MathF.Min(x + 1, to.X) - MathF.Max(x, from.X);
                var pixel = picture.Pixels.AsSpan((y * picture.Width + x) * 4, 4);
                sum += new Vector4(pixel[0], pixel[1], pixel[2], pixel[3]) * (width * height);
            }
        }

        // The whole rectangle divides the sum, so a part beyond the picture thins the colour.
        return sum / (255 * (to.X - from.X) * (to.Y - from.Y));
    }

    private static Vector4 Tint(int mode, Vector4 upper, Vector4 lower)
    {
        var result = upper * (1 - lower.W) + lower * (1 - upper.W);
        float both = upper.W * lower.W;
        // The formulas need colours without alpha, and a division by an alpha of 0 must not
        // happen. Where either is clear, the sum above is already the result.
        for (int i = 0; both > 0 && i < 3; i++)
        {
            result[i] += both * Tint(mode, upper[i] / upper.W, lower[i] / lower.W);
        }

        result.W += both;
        return result;
    }

    /// <summary>Rare ways count as plainly laying over.</summary>
    private static float Tint(int mode, float upper, float lower) => mode switch
    {
        13 => upper + lower - upper * lower,
        14 => Tint(19, lower, upper),
        15 => MathF.Min(upper, lower),
        16 => MathF.Max(upper, lower),
        19 => upper <= .5f ? 2 * upper * lower : 1 - 2 * (1 - upper) * (1 - lower),
        20 when upper <= .5f => lower - (1 - 2 * upper) * lower * (1 - lower),
        20 => lower + (2 * upper - 1) * ((lower <= .25f ? ((16 * lower - 12) * lower + 4) * lower : MathF.Sqrt(lower)) - lower),
        23 => upper * lower,
        _ => upper,
    };
}
