using System.Globalization;
using System.Numerics;
using Ostrel.Animation;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Widgets;
using Velmora.AppShell.Windows;
using Velmora.Decoration.Chapters;

namespace Velmora.Decoration.Story;

/// <summary>
/// A step of the guide at home: only the controls in the frame answer, and mostly all else is dark. The step is done, and the answer true,
/// when one of them has acted.
/// </summary>
public sealed class UINewPlayerGuideController : PointingWindow<GuideStep>
{
    /// <summary>What the frame leaves free around a control.</summary>
    private const float Room = 10;

    /// <summary>The width of the white line round that.</summary>
    private const float Line = 6;

    /// <summary>A press elsewhere makes the frame so much wider for a moment, which draws the eye there.</summary>
    private const float Call = 40;

    /// <summary>How far from a control's right end the finger points, and how much of the hand lies below that.</summary>
    private const float HandRoom = 40;
    private const float HandHeight = 96;

    private Hole hole = null!;
    private float room = Room;

    protected override bool IsThere => Data.Buttons.All(static button => button.IsAlive() && button.Node.IsActive);

    /// <summary>Puts the frame around some controls. Without any it is over at once.</summary>
    public static Showing CallGide(int guideID, IReadOnlyList<Button> buttons, bool isBright = false) => buttons.Count == 0
        ? Showing.Over()
        : UIManager.Instance.OpenWindow("UINewPlayerGuide", UIWindowType.PopupTip, new GuideStep(guideID, buttons, isBright));

    /// <summary>The key has no effect.</summary>
    public override bool OnBack() => true;

    protected override void Initialize()
    {
        isPlayDefaultOpenAudio = isPlayDefaultCloseAudio = false;
        hole = Node.Get<Hole>("Colliders");
        Hand = Node.Find("SignClick");

        // Beside the controls the window is pressed, also within the frame.
        var veil = Node.Get<HoleImage>("Colliders/ImageBg");
        veil.TouchFilter = place => FindControl(veil.Transform.ToWorld(new Vector3(place, 0)), 0) == null;
        var listener = EventTriggerListener.Get(Node);
        listener.OnClick.Add(pointer => FindControl(pointer.World, Room + Line)?.OnClick(pointer));
        listener.OnDown.Add(pointer =>
        {
            if (FindControl(pointer.World, Room + Line) == null)
            {
                Tweens.Start(Node, "room", .3f, share => room = Room + Call * (1 - share));
            }
        });
    }

    protected override void Show()
    {
        foreach (var button in Data.Buttons)
        {
            button.Clicked.Add(Finish);
        }

        if (Data.IsBright)
        {
            Node.Get<HoleImage>("Colliders/ImageBg").Alpha = 0;
        }

        Arrange();
        var group = Node.GetOrAdd<UiGroup>();
        group.Opacity = 0;
        group.FadeTo(1, .2f);
    }

    protected override void OnDismiss()
    {
        foreach (var button in Data.Buttons)
        {
            button.Clicked.Remove(Finish);
        }
    }

    /// <summary>The control has done its work already.</summary>
    private void Finish()
    {
        LocalDataBaseMamager.Instance.SetGuideData(Data.Id.ToString(CultureInfo.InvariantCulture));
        CloseWith(true);
    }

    /// <summary>One hole for all controls, with the hand on one of them.</summary>
    protected override void Arrange()
    {
        Vector2 low = new(float.PositiveInfinity), high = new(float.NegativeInfinity);
        foreach (var button in Data.Buttons)
        {
            var area = Find(button);
            (low, high) = (Vector2.Min(low, area.Corner), Vector2.Max(high, area.End));
        }

        (hole.Rect.AnchoredPosition, hole.Rect.Size) = ((low + high) / 2, high - low + new Vector2(2 * room));

        // Where it hides least of what stands there. Of several the first one may be chosen already.
        var meant = Find(Data.Buttons[Data.Buttons.Count / 2]);
        Hand.Rect.AnchoredPosition = new Vector2(
            meant.End.X - MathF.Min(meant.Size.X * .3f, HandRoom),
            MathF.Max(meant.Corner.Y + meant.Size.Y * .3f, Node.Rect.Rect.Corner.Y + HandHeight));
    }

    /// <summary>The control at a place in the world, or no farther from it than a frame is wide; null if there is none.</summary>
    [Living]
    private Button? FindControl(Vector3 world, float frame)
    {
        var place = Transform.ToLocal(world);
        foreach (var button in Data.Buttons)
        {
            if (button.IsAlive() && Find(button).Grow(frame).Contains(new Vector2(place.X, place.Y)))
            {
                return button;
            }
        }

        return null;
    }

    /// <summary>What gives way or swells under the pointer is meant in its usual size.</summary>
    private Area Find(Button button)
    {
        var (rect, scale) = (button.Rect, MathF.Max(button.Transform.LocalScale.X, .01f));
        var (corner, end) = (ToPlace(rect, rect.Rect.Corner / scale), ToPlace(rect, rect.Rect.End / scale));
        return new Area(corner, end - corner);
    }

    private Vector2 ToPlace(RectTransform rect, Vector2 point)
    {
        var place = Transform.ToLocal(rect.ToWorld(new Vector3(point, 0)));
        return new Vector2(place.X, place.Y);
    }
}
