using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Velmora.ClientCore.Resources;

namespace Velmora.Social.Sharing;

/// <summary>Takes pictures of a room without the buttons and windows before it, and with the game's logo in a corner.</summary>
internal static class RoomPhoto
{
    /// <summary>The height for which the logo's size and place are given.</summary>
    private const float LogoHeight = 1024;

    private static readonly Vector2 LogoSize = new(287, 183);
    private static readonly Vector2 LogoDistance = new(26, 18);

    /// <summary>The upper part of the window, 3 wide and at most 4 high.</summary>
    /// <param name="parts">What is to be seen.</param>
    public static Page Take(IReadOnlyList<Scenode> parts)
    {
        var window = RunningGame.Current.Host.Window;
        int height = Math.Min(window.Width * 4 / 3, window.Height);
        var logo = AssetLoaderUtils.GetSprite(AssetLoaderUtils.publictexture_prefix, "waterprint_logo");
        int[] layers = [.. parts.Select(static part => part.Layer)];
        try
        {
            foreach (var part in parts)
            {
                part.Layer = Photographer.Layer;
            }

            var picture = Photographer.Take(window.Width, window.Height, static camera => (camera.FitsCanvas, camera.Background) = (true, Colour.Black));
            return new Page(picture.Width, height, pixels =>
            {
                // Whoever saves it does this, on a thread of his own.
                var room = new Page(picture.Width, height, picture.Pixels[..pixels.Length]);
                (logo == null ? room : Sign(room, logo)).Pixels.CopyTo(pixels);
            });
        }
        finally
        {
            for (int i = 0; i < layers.Length; i++)
            {
                parts[i].Layer = layers[i];
            }
        }
    }

    /// <summary>The same picture with the logo in its lower right corner, as large as the picture allows.</summary>
    private static Page Sign(Page picture, Sprite logo)
    {
        float scale = picture.Height / LogoHeight;
        var size = logo.Size * Math.Min(LogoSize.X / logo.Size.X, LogoSize.Y / logo.Size.Y);
        var distance = (LogoDistance + (LogoSize - size) / 2) * scale;
        var mark = ShareBtnController.ScaleTexture(Cut(logo), (int)(size.X * scale), (int)(size.Y * scale));
        return ShareBtnController.AddWatermark(picture, mark, (int)distance.X, (int)distance.Y);
    }

    /// <summary>A picture without the others on its page.</summary>
    private static Page Cut(Sprite sprite)
    {
        var page = sprite.Page;
        var pixelsAPage = new Vector2(page.Width, page.Height);
        var (corner, size) = (sprite.Source.Corner * pixelsAPage, sprite.Source.Size * pixelsAPage);
        int left = (int)MathF.Round(corner.X), top = (int)MathF.Round(corner.Y), width = (int)MathF.Round(size.X), height = (int)MathF.Round(size.Y);
        byte[] pixels = new byte[width * height * 4];
        for (int y = 0; y < height; y++)
        {
            page.Pixels.AsSpan(((top + y) * page.Width + left) * 4, width * 4).CopyTo(pixels.AsSpan(y * width * 4));
        }

        return new Page(width, height, pixels);
    }
}
