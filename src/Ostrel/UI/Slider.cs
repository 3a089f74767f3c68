using System.Numerics;
using Ostrel.Hosting;
using Ostrel.Input;
using Ostrel.Scenes;

namespace Ostrel.UI;

/// <summary>A value from 0 to 1 that can be dragged, or only shown, as a bar with something that rides on its end.</summary>
public sealed class Slider : StageletBehaviour, IUiElement, IPressHandler, IDragHandler
{
    private float _value;

    public float Value
    {
        get => _value;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (_value != value)
            {
                _value = value;
                Show();
                Changed.Call(value);
            }
        }
    }

    public Listeners<float> Changed { get; } = new();

    /// <summary>Whether the player can move it.</summary>
    public bool IsInteractable { get; set; } = true;

    /// <summary>Filled up to the value.</summary>
    public Image? Bar { get; set; }

    /// <summary>Keeps to the end of the filled part.</summary>
    public Scenode? Handle { get; set; }

    /// <summary>How far it stays away from the ends of the bar, so that all of it has something to stand on.</summary>
    public float HandleMargin { get; set; }

    private RectTransform Track => Bar.IsAlive() ? Bar.Rect : Rect;

    public void OnPress(PointerInfo pointer) => Follow(pointer);

    public void OnRelease(PointerInfo pointer)
    {
    }

    public void OnDragStart(PointerInfo pointer) => Follow(pointer);

    public void OnDrag(PointerInfo pointer) => Follow(pointer);

    public void OnDragEnd(PointerInfo pointer) => Follow(pointer);

    protected override void OnCreate() => Show();

    private void Follow(PointerInfo pointer)
    {
        if (IsInteractable)
        {
            var area = Track.Rect;
            Value = (pointer.In(Track).X - area.Corner.X) / area.Size.X;
        }
    }

    private void Show()
    {
        if (Bar.IsAlive())
        {
            Bar.Fill = _value;
        }

        if (Handle.IsAlive())
        {
            var area = Track.Rect;
            var end = Track.ToWorld(new Vector3(area.Corner.X + MathF.Max(MathF.Min(area.Size.X * _value, area.Size.X - HandleMargin), HandleMargin), 0, 0));
            Handle.Transform.LocalPosition = Handle.Transform.LocalPosition with { X = Handle.Parent!.Transform.ToLocal(end).X };
        }
    }
}
