using System.Numerics;
using Ostrel.Animation;
using Ostrel.Scenes;
using Ostrel.UI;

namespace Velmora.AppShell.Toasts;

/// <summary>A short message that rises, stays for a moment and fades. Its frame fits the text.</summary>
public sealed class TipMessage : StageletBehaviour, IUiElement
{
    private const float Rise = 40;
    private const float TimeIn = .2f;
    private const float TimeToRead = 1.5f;
    private const float TimeOut = .3f;

    public Label Text { get; set; } = null!;

    /// <summary>What the frame needs besides the text.</summary>
    public Vector2 Room { get; set; }

    /// <param name="tips">The text.</param>
    /// <param name="place">Where it comes to rest, from its anchor.</param>
    public void setTip(string tips, Vector2 place)
    {
        Node.SetActive(true);
        Text.Text = tips;
        Rect.Size = new Vector2(Text.Layout.Width, Text.Layout.Height) + Room;
        Rect.AnchoredPosition = place - new Vector2(0, Rise);
        Rect.SlideTo(place, TimeIn);
        var group = Node.GetOrAdd<UiGroup>();
        group.Opacity = 0;
        Tweens.Start(Node, "opacity", TimeIn, share => group.Opacity = share, Eases.Linear).Then(() =>
            Tweens.Start(Node, "opacity", TimeOut, share => group.Opacity = 1 - share, Eases.Linear).After(TimeToRead).Then(() => Node.SetActive(false)));
    }
}
