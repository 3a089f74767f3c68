/*
 * Applies a piece's colour through SetColor, which first finds the sprite or graphic on its own
 * node, then either tints it from RealColors or swaps in the picture listed for that colour. The
 * target is kept between calls, and a living sprite takes precedence over a graphic.
 */
using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.UI;

namespace Velmora.Board.Colours;

/// <summary>Shows the colour of a piece on the picture or text of its own object: by tinting it, or with another picture.</summary>
public sealed class SetSpriteColor : StageletBehaviour
{
    private SpriteVisual? visual;
    private Graphic? graphic;

    public enum Action
    {
        ChangeColor = 0,
        ChangeSprite = 1,
    }

    public Action action;

    /// <summary>For <see cref="Action.ChangeSprite"/>.</summary>
    public List<SpriteInfo> sprites = [];

    /// <summary>
    /// Without a living target, reading gives white and writing does nothing.
    /// </summary>
    private Colour color
    {
        get => visual.IsAlive() ? visual.Colour : graphic.IsAlive() ? graphic.Colour : Colour.White;
        set
        {
            if (visual.IsAlive())
            {
                visual.Colour = value;
            }
            else if (graphic.IsAlive())
            {
                graphic.Colour = value;
            }
        }
    }

    /// <param name="itemColor">The piece's colour.</param>
    /// <param name="changeAlpha">Whether a faded piece becomes solid again, when it is tinted.</param>
    public void SetColor(ItemColor itemColor, bool changeAlpha = false)
    {
        FindTarget();
        if (action == Action.ChangeColor)
        {
            var tint = RealColors.Get(itemColor);
            // Keeps the alpha now shown unless told otherwise: a half-faded piece that turns red
            // stays half-faded.
            color = changeAlpha ? tint : tint with { A = color.A };
        }
        else if (GetSprite(itemColor) is { } sprite)
        {
            Show(sprite);
        }
    }

    /// <summary>
    /// The first entry for the colour wins. On null, SetColor leaves the old picture in place.
    /// </summary>
    public Sprite? GetSprite(ItemColor color)
    {
        if (action == Action.ChangeSprite)
        {
            foreach (var info in sprites)
            {
                if (info.color == color)
                {
                    return info.sprite;
                }
            }
        }

        return null;
    }

    /// <summary>
    /// A graphic that isn't an Image, such as text, stays unchanged.
    /// </summary>
    private void Show(Sprite sprite)
    {
        if (visual.IsAlive())
        {
            visual.Sprite = sprite;
        }
        else if (graphic is Image image)
        {
            image.Sprite = sprite;
        }
    }

    private void FindTarget()
    {
        // Searches again only when neither target is alive.
        if (!visual.IsAlive() && !graphic.IsAlive())
        {
            visual = Node.TryGet<SpriteVisual>();
            graphic = Node.TryGet<Graphic>();
        }
    }
}
