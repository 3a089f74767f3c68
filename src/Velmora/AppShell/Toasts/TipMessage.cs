using System.Numerics;
using Ostrel.Animation;
using Ostrel.Scenes;

namespace Velmora.AppShell.Toasts;

/// <summary>A short message that rises to its place. Its frame fits the text.</summary>
public sealed class TipMessage : StageletBehaviour, IUiElement
{
    private const float Rise = 40;

    /// <summary>What the frame needs besides the text.</summary>
    public Vector2 Room { get; set; }

    /// <param name="tips">The text.</param>
    /// <param name="place">Where it comes to rest, from its anchor.</param>
    public void setTip(string tips, Vector2 place)
    {
        var view = Node.Get<MessageView>();
        view.Show(tips);
        Rect.Size = new Vector2(view.StrText.Layout.Width, view.StrText.Layout.Height) + Room;
        Rect.AnchoredPosition = place - new Vector2(0, Rise);
        Rect.SlideTo(place, MessageView.TimeIn);
    }
}
