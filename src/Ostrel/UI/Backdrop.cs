using System.Numerics;
using Ostrel.Scenes;

namespace Ostrel.UI;

/// <summary>Enlarges a picture, or all that stands on a node without one, until it covers its parent, lower edge on lower edge.</summary>
public sealed class Backdrop : StageletBehaviour, IUiElement, IAfterUpdates
{
    /// <summary>A wider picture that lies behind and goes on to both sides. With it nothing has to be enlarged for a wide window.</summary>
    public Image? Sides { get; set; }

    public void AfterUpdates() => Cover();

    protected override void OnCreate() => Cover();

    private void Cover()
    {
        if (Node.Parent.Alive() is not { Transform: RectTransform parent })
        {
            return;
        }

        if (Node.TryGet<Image>() is not { } image)
        {
            var size = Rect.SizeDelta;
            Place(Rect, size);
            Transform.LocalScale = new Vector3(MathF.Max(parent.Width / size.X, parent.Height / size.Y));
            return;
        }

        if (image.Sprite is not { } sprite)
        {
            return;
        }

        var whole = Sides.Alive()?.Sprite?.Size ?? sprite.Size;
        float scale = MathF.Max(parent.Width / whole.X, parent.Height / whole.Y);
        Place(Rect, sprite.Size * scale);
        if (Sides.IsAlive())
        {
            Place(Sides.Rect, whole * scale);
            Sides.Node.SetActive(parent.Width > sprite.Size.X * scale);
        }
    }

    private static void Place(RectTransform rect, Vector2 size)
    {
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new Vector2(.5f, 0), new Vector2(.5f, 0), new Vector2(.5f, 0));
        rect.AnchoredPosition = Vector2.Zero;
        rect.SizeDelta = size;
    }
}
