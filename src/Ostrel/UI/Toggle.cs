using Ostrel.Animation;
using Ostrel.Hosting;
using Ostrel.Scenes;

namespace Ostrel.UI;

/// <summary>A switch: each click turns it over. What shows its state moves and fades with it.</summary>
public sealed class Toggle : Button
{
    private bool _isOn;
    private float _share;

    public Toggle() => Sound = "";

    public bool IsOn
    {
        get => _isOn;
        set
        {
            if (_isOn != value)
            {
                _isOn = value;
                Show();
                Changed.Call(value);
            }
        }
    }

    /// <summary>Called with the new state, also when code sets it.</summary>
    public Listeners<bool> Changed { get; } = new();

    /// <summary>Slides from one side to the other.</summary>
    public Scenode? Knob { get; set; }

    /// <summary>How far the knob stands from the middle.</summary>
    public float KnobWay { get; set; }

    /// <summary>Appears with the knob's way to the right, and covers what shows that it is off.</summary>
    public Scenode? OnlyOn { get; set; }

    private float End => _isOn ? 1 : 0;

    public override void Click()
    {
        IsOn = !IsOn;
        base.Click();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Place(End);
    }

    private void Show()
    {
        // Nobody has seen the old state yet, or can see it now.
        if (!IsStarted || !IsEnabled)
        {
            Place(End);
            return;
        }

        float start = _share;
        Tweens.Start(Node, "switch", .15f, way => Place(start + (End - start) * way));
    }

    /// <param name="share">0 is off, 1 is on.</param>
    private void Place(float share)
    {
        _share = share;
        if (OnlyOn.IsAlive())
        {
            OnlyOn.GetOrAdd<UiGroup>().Opacity = share;
        }

        if (Knob.IsAlive())
        {
            Knob.Rect.AnchoredPosition = Knob.Rect.AnchoredPosition with { X = (2 * share - 1) * KnobWay };
        }
    }
}
