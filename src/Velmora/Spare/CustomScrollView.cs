using System.Numerics;
using Ostrel.Animation;
using Ostrel.Input;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Windows;

namespace Velmora.Spare;

/// <summary>A sheet higher than the window, hung on its upper edge. It follows the finger wherever that pulls, and springs back at its ends.</summary>
public sealed class CustomScrollView : StageletBehaviour, IUiElement, IEveryFrame
{
    /// <summary>How far it can be pulled beyond an end.</summary>
    private const float Slack = 50;

    private Vector2 m_Pos;
    private float m_TopOffset;
    private float m_BottomOffset;
    private bool m_ShowingWaiting;

    public TouchStatus m_TouchStatus { get; private set; }

    /// <summary>How high it is when its upper end is seen; half of what there is room for.</summary>
    private float Top => (UiRoot.Instance.mRoot.Rect.Height - m_TopOffset - m_BottomOffset) / 2;

    private float Bottom => Rect.Height - Top;

    private float Height
    {
        get => Rect.LocalPosition.Y;
        set => Rect.LocalPosition = Rect.LocalPosition with { Y = value };
    }

    /// <summary>Keeps room for what stands above and below it.</summary>
    public void SetOffset(float top, float bottom) => (m_TopOffset, m_BottomOffset) = (top, bottom);

    /// <summary>While something else is shown it stays where it is.</summary>
    public void SetShowing(bool showWaiting) => (m_ShowingWaiting, m_TouchStatus) = (showWaiting, TouchStatus.Idle);

    public float GetContainerHeight() => Node.Parent!.Rect.Height;

    /// <summary>Begins anew with its upper end in sight, if that was left.</summary>
    public void OnResume()
    {
        m_TouchStatus = TouchStatus.Idle;
        if (Height < Top - Slack)
        {
            SpringTo(Top);
        }
    }

    public void EveryFrame()
    {
        if (m_ShowingWaiting)
        {
            return;
        }

        if (InputUtils.OnPressed(0))
        {
            (m_TouchStatus, m_Pos) = (TouchStatus.Touching, InputUtils.GetTouchPosition(0));
        }
        else if (InputUtils.OnReleased(0))
        {
            OnResume();
            if (Height > Bottom + Slack)
            {
                SpringTo(Bottom);
            }
        }
        else if (InputUtils.OnHeld(0))
        {
            m_TouchStatus = TouchStatus.Moving;
            if (Height > Top - Slack && Height < Bottom + Slack)
            {
                var place = InputUtils.GetTouchPosition(0);
                Height += (place.Y - m_Pos.Y) * UiView.WorldUnitsAPixel * UiCanvas.UnitsAWorldUnit;
                m_Pos = place;
            }
        }
    }

    private void SpringTo(float height)
    {
        float before = Height;
        Tweens.Start(this, "height", .3f, share => Height = before + (height - before) * share);
    }
}
