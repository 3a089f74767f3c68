using System.Numerics;
using Ostrel.Drawing;

namespace Velmora.Social.Sharing;

/// <content>How a room's picture gets its logo. Any thread can do it.</content>
public sealed partial class ShareBtnController
{
    /// <summary>A copy of another size. A much smaller one is made by halves, so that no pixel is passed over.</summary>
    public static Page ScaleTexture(Page source, int targetWidth, int targetHeight)
    {
        while (source.Width > 2 * targetWidth && source.Height > 2 * targetHeight)
        {
            source = Resize(source, source.Width / 2, source.Height / 2);
        }

        return Resize(source, targetWidth, targetHeight);
    }

    /// <summary>Lays a picture over the lower right corner of another one.</summary>
    /// <param name="background">What is painted on.</param>
    /// <param name="watermark">The smaller one.</param>
    /// <param name="foffsetX">Pixels that stay free on its right.</param>
    /// <param name="offsetY">Pixels that stay free below it.</param>
    public static Page AddWatermark(Page background, Page watermark, int foffsetX, int offsetY)
    {
        byte[] ground = background.Pixels, mark = watermark.Pixels;
        int left = background.Width - watermark.Width - foffsetX, top = background.Height - watermark.Height - offsetY;
        for (int i = 0; i < mark.Length; i++)
        {
            var (y, x) = Math.DivRem(i, watermark.Width * 4);
            ref byte pixel = ref ground[((top + y) * background.Width + left) * 4 + x];
            pixel = (byte)(mark[i] + (pixel * (255 - mark[i | 3]) + 127) / 255);
        }

        return background;
    }

    /// <summary>Mixes the four pixels around each place.</summary>
    private static Page Resize(Page source, int width, int height)
    {
        byte[] from = source.Pixels, pixels = new byte[width * height * 4];
        var last = new Vector2(source.Width - 1, source.Height - 1);
        var step = new Vector2(source.Width, source.Height) / new Vector2(width, height);
        for (int i = 0; i < pixels.Length; i++)
        {
            var (y, x) = Math.DivRem(i / 4, width);
            var place = Vector2.Clamp(new Vector2(x + .5f, y + .5f) * step - new Vector2(.5f), Vector2.Zero, last);
            int left = (int)place.X, top = (int)place.Y;
            int right = Math.Min(left + 1, source.Width - 1), bottom = Math.Min(top + 1, source.Height - 1);
            float upper = float.Lerp(At(left, top), At(right, top), place.X - left);
            float lower = float.Lerp(At(left, bottom), At(right, bottom), place.X - left);
            pixels[i] = (byte)(float.Lerp(upper, lower, place.Y - top) + .5f);

            byte At(int column, int row) => from[(row * source.Width + column) * 4 + i % 4];
        }

        return new Page(width, height, pixels);
    }
}
