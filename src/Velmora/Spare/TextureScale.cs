/*
 * Point and Bilinear each supply a function that fills one target pixel, and Scale calls it for
 * the whole target, with rows in parallel. That function runs on several threads at once, so it
 * may only read the source and write the four bytes it is handed.
 */
using System.Numerics;
using Ostrel.Drawing;

namespace Velmora.Spare;

/// <summary>Makes smaller or larger copies of pictures, on all cores.</summary>
public static class TextureScale
{
    /// <summary>Takes the nearest pixel: quick, and sharp for pixel art.</summary>
    public static Page Point(Page picture, int newWidth, int newHeight) => Scale(picture, newWidth, newHeight, (x, y, pixel) =>
    {
        // The row is divided before it is multiplied by the width, so the index stays at the start
        // of a pixel. From width 4 to 2, x = 1 reads column 2.
        int source = (y * picture.Height / newHeight * picture.Width + x * picture.Width / newWidth) * 4;
        picture.Pixels.AsSpan(source, 4).CopyTo(pixel);
    });

    /// <summary>Mixes the four pixels around; corners stay corners.</summary>
    public static Page Bilinear(Page picture, int newWidth, int newHeight)
    {
        // Last pixel falls on last pixel: from width 3 to 5 the step is 2 / 4 = 0.5, and x = 4
        // lands on 2. The lower bound of one prevents a division by zero when the target is one
        // pixel wide or high.
        var step = new Vector2(picture.Width - 1, picture.Height - 1) / Vector2.Max(new Vector2(newWidth - 1, newHeight - 1), Vector2.One);
        return Scale(picture, newWidth, newHeight, (x, y, pixel) =>
        {
            var place = step * new Vector2(x, y);
            int left = (int)place.X, top = (int)place.Y;
            // On the last column or row there is no further neighbour, so the edge pixel is mixed
            // with itself.
            int right = Math.Min(left + 1, picture.Width - 1), bottom = Math.Min(top + 1, picture.Height - 1);
            for (int i = 0; i < 4; i++)
            {
                float upper = float.Lerp(At(left, top, i), At(right, top, i), place.X - left);
                float lower = float.Lerp(At(left, bottom, i), At(right, bottom, i), place.X - left);
                // The cast cuts off the fraction; adding a half first makes 99.6 become 100
                // instead of 99.
                pixel[i] = (byte)(float.Lerp(upper, lower, place.Y - top) + .5f);
            }
        });

        byte At(int x, int y, int channel) => picture.Pixels[(y * picture.Width + x) * 4 + channel];
    }

    private static Page Scale(Page picture, int newWidth, int newHeight, PixelWriter write)
    {
        byte[] pixels = new byte[newWidth * newHeight * 4];
        _ = picture.Pixels; // read once, before the threads ask for them
        Parallel.For(0, newHeight, y =>
        {
            for (int x = 0; x < newWidth; x++)
            {
                write(x, y, pixels.AsSpan((y * newWidth + x) * 4, 4));
            }
        });
        return new Page(newWidth, newHeight, pixels);
    }

    private delegate void PixelWriter(int x, int y, Span<byte> pixel);
}
