using System.Numerics;
using Ostrel.Scenes;
using Ostrel.UI;

namespace Velmora.Level.Display;

/// <summary>Where something stands when the window is wide. Otherwise it stands where its template says.</summary>
public sealed class WidePlace : StageletBehaviour, IUiElement
{
    private (Vector2 AnchorMin, Vector2 AnchorMax, Vector2 Pivot, Vector2 Position, Vector2 Size, float Text, Vector3 Scale)? usual;

    /// <summary>From the parent's left top corner, y downwards.</summary>
    public Vector2 Centre { get; set; }

    public Vector2 Size { get; set; }

    public float TextSize { get; set; }

    public float Scale { get; set; } = 1;

    public bool IsHidden { get; set; }

    public void Set(bool isWide)
    {
        var rect = Rect;
        var label = Node.TryGet<Label>();
        usual ??= (rect.AnchorMin, rect.AnchorMax, rect.Pivot, rect.AnchoredPosition, rect.SizeDelta, label == null ? 0 : label.TextSize, rect.LocalScale);
        if (IsHidden)
        {
            Node.SetActive(!isWide);
        }
        else if (isWide)
        {
            (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new Vector2(0, 1), new Vector2(0, 1), new Vector2(.5f));
            rect.AnchoredPosition = Centre with { Y = -Centre.Y };
            rect.SizeDelta = Size;
            rect.LocalScale = new Vector3(Scale);
        }
        else
        {
            (rect.AnchorMin, rect.AnchorMax, rect.Pivot, rect.AnchoredPosition, rect.SizeDelta, _, rect.LocalScale) = usual.Value;
        }

        if (label != null && TextSize > 0)
        {
            label.TextSize = isWide ? TextSize : usual.Value.Text;
        }
    }
}
