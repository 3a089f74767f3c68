using System.Numerics;
using Ostrel.Scenes;

namespace Ostrel.UI;

/// <summary>Enlarges a picture until it covers its parent, lower edge on lower edge.</summary>
public sealed class Backdrop : StageletBehaviour, IUiElement, IAfterUpdates
{
    public void AfterUpdates() => Cover();

    protected override void OnCreate() => Cover();

    private void Cover()
    {
        if (Node.TryGet<Image>()?.Sprite is { } sprite && Node.Parent.Alive() is { Transform: RectTransform parent })
        {
            float scale = MathF.Max(parent.Width / sprite.Size.X, parent.Height / sprite.Size.Y);
            (Rect.AnchorMin, Rect.AnchorMax, Rect.Pivot) = (new Vector2(.5f, 0), new Vector2(.5f, 0), new Vector2(.5f, 0));
            Rect.AnchoredPosition = Vector2.Zero;
            Rect.SizeDelta = sprite.Size * scale;
        }
    }
}
