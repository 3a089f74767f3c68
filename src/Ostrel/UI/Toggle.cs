using System.Numerics;
using Ostrel.Animation;
using Ostrel.Scenes;

namespace Ostrel.UI;

/// <summary>A switch: each click turns it over. What shows the state is moved or shown by it.</summary>
public sealed class Toggle : Button
{
    private bool _isOn;

    public Toggle() => Sound = "";

    public bool IsOn
    {
        get => _isOn;
        set
        {
            if (_isOn != value)
            {
                _isOn = value;
                Show(isSudden: !IsEnabled);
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

    /// <summary>Shown only while it is on.</summary>
    public Scenode? OnlyOn { get; set; }

    /// <summary>Shown only while it is off.</summary>
    public Scenode? OnlyOff { get; set; }

    public string SoundOn { get; set; } = "toggle_on";

    public string SoundOff { get; set; } = "toggle_off";

    public override void Click()
    {
        IsOn = !IsOn;
        UiSounds.Play(_isOn ? SoundOn : SoundOff);
        base.Click();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Show(isSudden: true);
    }

    private void Show(bool isSudden)
    {
        if (OnlyOn != null)
        {
            OnlyOn.SetActive(_isOn);
        }

        if (OnlyOff != null)
        {
            OnlyOff.SetActive(!_isOn);
        }

        if (Knob != null)
        {
            var place = new Vector2(_isOn ? KnobWay : -KnobWay, Knob.Rect.AnchoredPosition.Y);
            if (isSudden)
            {
                Knob.Rect.AnchoredPosition = place;
            }
            else
            {
                Knob.Rect.SlideTo(place, .15f);
            }
        }
    }
}
