using System.Numerics;
using Ostrel.Animation;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Velmora.Board.Colours;
using Velmora.Board.Effects;

namespace Velmora.Board.Cells;

/// <content>Shows that something is about to hit the cell.</content>
public sealed partial class Slot
{
    private const float LightTime = .2f;

    /// <summary>A frame over the cell's pieces.</summary>
    public SetSpriteColor? highlight;

    /// <summary>Its picture round one cell, and round a big piece.</summary>
    public Sprite? frame;
    public Sprite? largeFrame;

    /// <summary>In the colour of what it holds, or white.</summary>
    /// <param name="isWhole">Whether a big piece that stands here is framed as a whole.</param>
    public void Highlight(bool isWhole)
    {
        if (highlight.IsAlive())
        {
            highlight.SetColor(color);
            bool isLarge = isWhole && Colonies.Count > 0;
            var picture = highlight.Node.Get<SpriteVisual>();
            picture.Sprite = isLarge ? largeFrame : frame;
            picture.Order = BoardOrders.Frames;
            picture.Transform.LocalPosition = isLarge ? MiddleOfFour : Vector3.Zero;
            highlight.Node.SetActive(true);
            FadeLight(highlight, 255);
        }
    }

    public void Unlight()
    {
        if (highlight.IsAlive() && highlight.Node.IsActive)
        {
            FadeLight(highlight, 0).Then(() => highlight.Node.SetActive(false));
        }
    }

    private static Tween FadeLight(SetSpriteColor light, float end)
    {
        var picture = light.Node.Get<SpriteVisual>();
        float start = picture.Colour.A;
        return Tweens.Start(light.Node, "light", LightTime, share => picture.Colour = picture.Colour with { A = (byte)(start + (end - start) * share) });
    }
}
