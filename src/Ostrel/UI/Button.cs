using System.Numerics;
using Ostrel.Animation;
using Ostrel.Hosting;
using Ostrel.Input;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.Timing;

namespace Ostrel.UI;

/// <summary>Answers the pointer by giving way, and acts when it is released on it.</summary>
public class Button : StageletBehaviour, IUiElement, IPressHandler, IClickHandler, IHoverHandler
{
    private const float HoverScale = 1.03f;
    private const double DoubleClick = .35;

    private bool _isInteractable = true;
    private bool _isHovered;
    private Vector3 _rest = Vector3.One;
    private double _lastClick = double.NegativeInfinity;

    /// <summary>Called when it is clicked.</summary>
    public Listeners Clicked { get; } = new();

    /// <summary>The sound of a click; empty for none.</summary>
    public string Sound { get; set; } = "button";

    /// <summary>For a button whose second click would undo what the first has done, or find nothing left to do: whoever clicks twice so quickly wants it once.</summary>
    public bool TakesDoubleClickAsOne { get; set; }

    /// <summary>Whether it reacts. If not, it is grey.</summary>
    public bool IsInteractable
    {
        get => _isInteractable;
        set
        {
            if (_isInteractable != value)
            {
                _isInteractable = value;
                ShowState();
                if (!value)
                {
                    OnLeave();
                }
            }
        }
    }

    /// <summary>Whether the button is held down.</summary>
    [RuntimeOnly]
    public bool IsPressed { get; private set; }

    private bool CanReact => _isInteractable && IsEnabled;

    public void OnPress(PointerInfo pointer)
    {
        if (CanReact)
        {
            IsPressed = true;
            ScaleTo(.93f, .06f);
        }
    }

    public void OnRelease(PointerInfo pointer)
    {
        if (IsPressed)
        {
            IsPressed = false;
            ScaleTo(1.04f, .08f).Then(() => ScaleTo(_isHovered ? HoverScale : 1, .07f));
        }
    }

    public void OnClick(PointerInfo pointer)
    {
        if (CanReact && !(TakesDoubleClickAsOne && Clock.RealNow - _lastClick < DoubleClick))
        {
            _lastClick = Clock.RealNow;
            Click();
        }
    }

    /// <summary>Acts as if it had been clicked, for keys and tests.</summary>
    public virtual void Click()
    {
        UiSounds.Play(Sound);
        Clicked.Call();
    }

    public void OnEnter()
    {
        if (CanReact)
        {
            _isHovered = true;
            RunningGame.Current.Host.Window.SetPointerShape(PointerShape.Hand);
            ScaleTo(HoverScale, .1f);
        }
    }

    public void OnLeave()
    {
        if (_isHovered)
        {
            _isHovered = false;
            RunningGame.Current.Host.Window.SetPointerShape(PointerShape.Arrow);
            if (!IsPressed)
            {
                ScaleTo(1, .1f);
            }
        }
    }

    protected override void OnCreate()
    {
        _rest = Transform.LocalScale;
        ShowState();
    }

    protected override void OnDisable()
    {
        OnLeave();
        IsPressed = false;
        TweenRunner.Main.Find(Node, "scale")?.Stop();
        Transform.LocalScale = _rest;
    }

    private Tween ScaleTo(float scale, float seconds) => Transform.ScaleTo(_rest * scale, seconds).Unscaled();

    private void ShowState()
    {
        if (Node.TryGet<UiGroup>() is { } group)
        {
            group.IsGrey = !_isInteractable;
        }
        else if (!_isInteractable)
        {
            Node.Add<UiGroup>().IsGrey = true;
        }
    }
}
