using System.Numerics;
using Ostrel.Animation;
using Ostrel.Scenes;

namespace Ostrel.UI;

/// <summary>How a window comes and goes: the veil darkens what lies behind, the panel springs open.</summary>
public sealed class PanelMotion : StageletBehaviour, IUiElement
{
    /// <summary>Seconds until nothing of a closing window is seen any more.</summary>
    public const float CloseTime = .15f;

    private const float FadeTime = .05f;
    private const float SmallAtFirst = .7f;
    private const float Overshoot = 1.04f;
    private const float SmallAtLast = .85f;

    /// <summary>The panel with everything on it.</summary>
    public Scenode? Panel { get; set; }

    /// <summary>Covers what lies behind; without one, nothing darkens.</summary>
    public Image? Veil { get; set; }

    /// <summary>How dark the veil gets.</summary>
    public float VeilOpacity { get; set; } = .65f;

    /// <summary>Rises from behind the panel when that stands, such as the dog.</summary>
    public Scenode? Guest { get; set; }

    /// <summary>The last movement of the opening can be waited for.</summary>
    public Tween? Open()
    {
        Fade(0, VeilOpacity, .2f);
        if (!Panel.IsAlive())
        {
            return null;
        }

        var (panel, group) = (Panel.Transform, Panel.GetOrAdd<UiGroup>());
        group.Opacity = 1;
        panel.LocalScale = new(SmallAtFirst);
        RaiseGuest();
        return panel.ScaleTo(Overshoot, .18f).Then(() => panel.ScaleTo(1, .1f));
    }

    /// <param name="then">Called when nothing of it is seen any more.</param>
    public void Close(Action then)
    {
        Fade(VeilOpacity, 0, CloseTime);
        if (!Panel.IsAlive())
        {
            then();
            return;
        }

        // Its parts fade one by one, and what lies behind one shines through: they do so late, and too briefly to be seen.
        Panel.Transform.ScaleTo(SmallAtLast, CloseTime, Eases.In);
        Panel.GetOrAdd<UiGroup>().FadeTo(0, FadeTime).After(CloseTime - FadeTime);

        // It leaves also when something else has begun to move its parts meanwhile.
        Tweens.Start(Panel, "leave", CloseTime, static _ => { }, Eases.Linear).Then(then);
    }

    private void RaiseGuest()
    {
        if (Guest.IsAlive())
        {
            Guest.FinishMoves();
            var (rect, place) = (Guest.Rect, Guest.Rect.AnchoredPosition);
            rect.AnchoredPosition = place - new Vector2(0, rect.Height);
            rect.SlideTo(place, .2f, Eases.CubicOut).After(.28f);
        }
    }

    private void Fade(float from, float to, float seconds)
    {
        if (Veil.Alive() is { } veil)
        {
            Tweens.Start(veil.Node, "opacity", seconds, share => veil.Alpha = from + (to - from) * share, Eases.Linear);
        }
    }
}
