using Ostrel.Animation;
using Ostrel.Scenes;

namespace Ostrel.UI;

/// <summary>Fades or locks everything below it together.</summary>
public sealed class UiGroup : StageletBehaviour, IUiElement
{
    private float _opacity = 1;
    private bool _isGrey;

    public float Opacity
    {
        get => _opacity;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (_opacity != value)
            {
                _opacity = value;
                Transform.Invalidate();
            }
        }
    }

    /// <summary>Whether everything below is shown without colour, as a sign that it can't be used.</summary>
    public bool IsGrey
    {
        get => _isGrey;
        set
        {
            if (_isGrey != value)
            {
                _isGrey = value;
                Transform.Invalidate();
            }
        }
    }

    /// <summary>Whether what lies below answers to the pointer; if not, touches still don't pass through it.</summary>
    public bool IsInteractable { get; set; } = true;

    /// <summary>Whether the pointer hits what lies below at all.</summary>
    public bool TakesTouches { get; set; } = true;

    /// <param name="opacity">At the end.</param>
    /// <param name="seconds">How long it takes.</param>
    /// <param name="ease">Evenly, unless it says otherwise.</param>
    public Tween FadeTo(float opacity, float seconds, Ease? ease = null)
    {
        float before = _opacity;
        return Tweens.Start(Node, "opacity", seconds, share => Opacity = before + (opacity - before) * share, ease ?? Eases.Linear);
    }
}
