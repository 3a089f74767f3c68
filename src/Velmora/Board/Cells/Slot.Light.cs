using Ostrel.Animation;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Velmora.Board.Colours;

namespace Velmora.Board.Cells;

/// <content>Shows that something is about to hit the cell.</content>
public sealed partial class Slot
{
    private const float LightTime = .2f;

    /// <summary>A frame over the cell's pieces.</summary>
    public SetSpriteColor? highlight;

    /// <summary>In the colour of what it holds.</summary>
    public void Highlight()
    {
        if (highlight.IsAlive())
        {
            if (color.IsPhysicalColor())
            {
                highlight.SetColor(color);
            }

            highlight.Node.Get<SpriteVisual>().Order = OrdersARow * y + CageOrder;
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
