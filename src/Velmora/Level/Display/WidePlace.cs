using System.Numerics;
using Ostrel.Scenes;
using Ostrel.UI;

namespace Velmora.Level.Display;

/// <summary>Where something stands when the window is wide. Otherwise it stands where its template says.</summary>
public sealed class WidePlace : StageletBehaviour, IUiElement
{
    private (Vector2 AnchorMin, Vector2 AnchorMax, Vector2 Pivot, Vector2 Position, Vector2 Size, float Text)? usual;

    /// <summary>From the parent's left top corner, y downwards.</summary>
    public Vector2 Centre { get; set; }

    public Vector2 Size { get; set; }

    public float TextSize { get; set; }

    public void Set(bool isWide)
    {
        var rect = Rect;
        var label = Node.TryGet<Label>();
        usual ??= (rect.AnchorMin, rect.AnchorMax, rect.Pivot, rect.AnchoredPosition, rect.SizeDelta, label == null ? 0 : label.TextSize);
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot, rect.AnchoredPosition, rect.SizeDelta, float text) = isWide
            ? (new Vector2(0, 1), new Vector2(0, 1), new Vector2(.5f), Centre with { Y = -Centre.Y }, Size, TextSize)
            : usual.Value;
        if (label != null && text > 0)
        {
            label.TextSize = text;
        }
    }
}
