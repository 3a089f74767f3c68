using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.UI;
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
    /// <param name="screen">What fills the window.</param>
    /// <param name="parts">What of it is to be seen.</param>
    public static Page Take(Scenode screen, IReadOnlyList<Scenode> parts)
    {
        var window = RunningGame.Current.Host.Window;
        int height = Math.Min(window.Width * 4 / 3, window.Height);
        var logo = AddLogo(screen, screen.Rect.Size.X / window.Width, height, window.Height - height);
        int[] layers = [.. parts.Select(static part => part.Layer)];
        try
        {
            foreach (var part in parts)
            {
                part.Layer = Photographer.Layer;
            }

            var picture = Photographer.Take(window.Width, window.Height, static camera => (camera.FitsCanvas, camera.Background) = (true, Colour.Black));
            return new Page(window.Width, height, picture.Pixels[..(window.Width * height * 4)]);
        }
        finally
        {
            for (int i = 0; i < layers.Length; i++)
            {
                parts[i].Layer = layers[i];
            }

            logo.Destroy();
        }
    }

    /// <param name="screen">Where it is added.</param>
    /// <param name="unit">Canvas units for a pixel.</param>
    /// <param name="height">The picture's, in pixels.</param>
    /// <param name="below">What of the window lies below the picture, in pixels.</param>
    private static Scenode AddLogo(Scenode screen, float unit, int height, int below)
    {
        float scale = height / LogoHeight * unit;
        var node = new Scenode("Logo", screen) { Layer = Photographer.Layer };
        var image = node.Add<Image>();
        image.KeepsShape = true;
        image.Sprite = AssetLoaderUtils.GetSprite(AssetLoaderUtils.publictexture_prefix, "waterprint_logo");
        (node.Rect.AnchorMin, node.Rect.AnchorMax, node.Rect.Pivot) = (Vector2.UnitX, Vector2.UnitX, Vector2.UnitX);
        node.Rect.Size = LogoSize * scale;
        node.Rect.AnchoredPosition = new Vector2(-LogoDistance.X * scale, below * unit + LogoDistance.Y * scale);
        return node;
    }
}
