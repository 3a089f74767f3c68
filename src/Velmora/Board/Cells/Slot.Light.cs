using System.Numerics;
using Ostrel.Animation;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Velmora.Board.Colours;
using Velmora.Board.Effects;

namespace Velmora.Board.Cells;

/// <content>Shows that something can hit the cell, or is about to.</content>
public sealed partial class Slot
{
    private const float LightTime = .2f;
    private const byte Soft = 70;

    /// <summary>How strong the frame is soon.</summary>
    private byte strength;

    /// <summary>A frame over the cell's pieces.</summary>
    public SetSpriteColor? highlight;

    /// <summary>Its picture round one cell, and round a big piece.</summary>
    public Sprite? frame;
    public Sprite? largeFrame;

    /// <summary>White, so that it stands out beside what could only be hit: that shines in its own colour.</summary>
    /// <param name="isWhole">Whether a big piece that stands here is framed as a whole.</param>
    /// <param name="isSoft">Whether it only could be hit.</param>
    public void Highlight(bool isWhole, bool isSoft = false)
    {
        if (highlight.IsAlive())
        {
            highlight.SetColor(isSoft ? color : ItemColor.Uncolored);
            bool isLarge = isWhole && Colonies.Count > 0;
            var picture = highlight.Node.Get<SpriteVisual>();
            picture.Sprite = isLarge ? largeFrame : frame;
            picture.Order = BoardOrders.Frames;
            picture.Transform.LocalPosition = isLarge ? MiddleOfFour : Vector3.Zero;
            FadeLight(picture, isSoft ? Soft : byte.MaxValue);
        }
    }

    public void Unlight()
    {
        if (highlight.IsAlive())
        {
            FadeLight(highlight.Node.Get<SpriteVisual>(), 0);
        }
    }

    private void FadeLight(SpriteVisual picture, byte end)
    {
        if (strength == end)
        {
            return;
        }

        strength = end;
        float start = picture.Colour.A;
        picture.Node.SetActive(true);
        Tweens.Start(picture.Node, "light", LightTime, share => picture.Colour = picture.Colour with { A = (byte)(start + (end - start) * share) })
            .Then(() => picture.Node.SetActive(end > 0));
    }
}
