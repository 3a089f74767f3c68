using System.Numerics;
using Ostrel.Scenes;
using Ostrel.UI;

namespace Velmora.AppShell.Widgets;

/// <summary>Where something stands when the window is wide. Otherwise it stands where its template says.</summary>
public sealed class WidePlace : StageletBehaviour, IUiElement
{
    private (Vector2 AnchorMin, Vector2 AnchorMax, Vector2 Pivot, Vector2 Position, Vector2 Size, float Text)? usual;

    /// <summary>From the parent's left top corner, or from its <see cref="Anchor"/>, y downwards.</summary>
    public Vector2 Centre { get; set; }

    /// <summary>The place of the parent that it keeps to: "1 0" is the right lower corner.</summary>
    public Vector2 Anchor { get; set; } = new(0, 1);

    /// <summary>Without one it keeps its size.</summary>
    public Vector2 Size { get; set; }

    public float TextSize { get; set; }

    public void Set(bool isWide)
    {
        var rect = Rect;
        var label = Node.TryGet<Label>();
        usual ??= (rect.AnchorMin, rect.AnchorMax, rect.Pivot, rect.AnchoredPosition, rect.SizeDelta, label == null ? 0 : label.TextSize);
        if (isWide)
        {
            (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (Anchor, Anchor, new Vector2(.5f));
            rect.AnchoredPosition = Centre with { Y = -Centre.Y };
            rect.SizeDelta = Size == Vector2.Zero ? usual.Value.Size : Size;
        }
        else
        {
            (rect.AnchorMin, rect.AnchorMax, rect.Pivot, rect.AnchoredPosition, rect.SizeDelta, _) = usual.Value;
        }

        if (label != null && TextSize > 0)
        {
            label.TextSize = isWide ? TextSize : usual.Value.Text;
        }
    }
}
