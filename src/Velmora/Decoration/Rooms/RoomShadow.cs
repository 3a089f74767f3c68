using System.Numerics;
using Ostrel.Dioramas;
using Ostrel.Scenes;
using Ostrel.UI;

namespace Velmora.Decoration.Rooms;

/// <summary>The shadow that a room throws on the ground below it. It is drawn for the usual view, so it fades when the eye leaves that.</summary>
public sealed class RoomShadow : StageletBehaviour, IUiElement, IAfterUpdates
{
    /// <summary>So many metres away from the usual place nothing is left of it.</summary>
    private const float FadeDistance = .6f;

    /// <summary>What throws it.</summary>
    public RoomView? Room { get; set; }

    public void AfterUpdates()
    {
        if (!Room.IsAlive())
        {
            return;
        }

        var frame = Room.Frame ?? RoomFrames.Fit(Room.Rect.Size);
        Rect.AnchoredPosition = frame.Centre + Room.Rect.AnchoredPosition;
        Rect.SizeDelta = new Vector2(PictureFrame.Height * frame.Scale);
        Node.Get<Image>().Alpha = 1 - Math.Clamp(Vector3.Distance(Room.Eye.Position, Viewpoint.Usual.Position) / FadeDistance, 0, 1);
    }

    protected override void OnCreate() => AfterUpdates();
}
