using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Input;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.Timing;

namespace Ostrel.UI;

/// <summary>A window onto a larger sheet, which is dragged, flung or turned by the wheel, and springs back at its ends.</summary>
public sealed class ScrollView : StageletBehaviour, IUiElement, IDragHandler, IWheelHandler, IEveryFrame
{
    private const float WheelStep = 120;

    /// <summary>Speed that is left after a second of gliding.</summary>
    private const float Glide = .08f;

    /// <summary>Slower than that it stands, so that a click is meant for what lies there.</summary>
    private const float SlowestGlide = 60;

    /// <summary>The same for one that springs back: by then it is so close to its end.</summary>
    private const float SlowestSpring = 5;

    private Scenode? _content;
    private Vector2 _speed;
    private Vector2 _wheelRest;
    private bool _isDragged;

    /// <summary>The sheet; it hangs on the upper left corner.</summary>
    public Scenode? Content
    {
        get => _content;
        set
        {
            _content = value;
            if (IsEnabled)
            {
                HangContent();
            }
        }
    }

    public bool IsHorizontal { get; set; }

    public bool IsVertical { get; set; } = true;

    /// <summary>How far it has been scrolled from the upper left corner: to the right and down.</summary>
    [RuntimeOnly]
    public Vector2 Offset
    {
        get => Content.IsAlive() ? new Vector2(-Content.Rect.AnchoredPosition.X, Content.Rect.AnchoredPosition.Y) : Vector2.Zero;
        set
        {
            if (Content.IsAlive())
            {
                Content.Rect.AnchoredPosition = new Vector2(-value.X, value.Y);
            }
        }
    }

    /// <summary>The offset at the other end.</summary>
    public Vector2 Limit => Content.IsAlive() ? Vector2.Max(Content.Rect.Size - Rect.Size, Vector2.Zero) : Vector2.Zero;

    public bool IsMoving => _speed != Vector2.Zero || Beyond.Length() > SlowestSpring;

    /// <summary>How far it was pulled beyond its ends.</summary>
    private Vector2 Beyond => Offset - Vector2.Clamp(Offset, Vector2.Zero, Limit);

    public void OnDragStart(PointerInfo pointer)
    {
        _isDragged = true;
        _speed = _wheelRest = Vector2.Zero;
    }

    public void OnDrag(PointerInfo pointer)
    {
        var way = Mask(new Vector2(-pointer.Move.X, pointer.Move.Y) * UiCanvas.UnitsAWorldUnit);

        // Beyond its end the sheet follows only half the way.
        var beyond = Beyond;
        Offset += new Vector2(beyond.X != 0 ? way.X / 2 : way.X, beyond.Y != 0 ? way.Y / 2 : way.Y);
        if (Clock.UnscaledStep > 0)
        {
            _speed = Vector2.Lerp(_speed, way / Clock.UnscaledStep, .4f);
        }
    }

    public void OnDragEnd(PointerInfo pointer) => _isDragged = false;

    public void OnWheel(float notches)
    {
        _speed = Vector2.Zero;
        _wheelRest += IsVertical ? new Vector2(0, -notches * WheelStep) : new Vector2(-notches * WheelStep, 0);
    }

    public void EveryFrame()
    {
        if (_isDragged)
        {
            // A finger that rests before it lets go doesn't fling.
            _speed *= MathF.Pow(.001f, Clock.UnscaledStep);
            return;
        }

        var offset = Offset;
        if (_wheelRest != Vector2.Zero)
        {
            var step = _wheelRest.LengthSquared() < 1 ? _wheelRest : _wheelRest * (1 - MathF.Pow(1e-6f, Clock.UnscaledStep));
            _wheelRest -= step;
            offset = Vector2.Clamp(offset + step, Vector2.Zero, Limit);
        }

        offset += _speed * Clock.UnscaledStep;
        _speed = _speed.Length() < SlowestGlide ? Vector2.Zero : _speed * MathF.Pow(Glide, Clock.UnscaledStep);
        var inside = Vector2.Clamp(offset, Vector2.Zero, Limit);
        if (offset != inside)
        {
            _speed = Vector2.Zero;
            offset = Vector2.DistanceSquared(offset, inside) < .25f ? inside : Vector2.Lerp(inside, offset, MathF.Pow(1e-5f, Clock.UnscaledStep));
        }

        if (offset != Offset)
        {
            Offset = offset;
        }
    }

    protected override void OnCreate()
    {
        Node.GetOrAdd<ClipArea>();
        if (Node.TryGet<Graphic>() == null)
        {
            // Between its rows, too, the list can be taken hold of.
            Node.Add<Image>().Colour = Colour.Clear;
        }

        HangContent();
    }

    private void HangContent()
    {
        if (Content.IsAlive())
        {
            var (sheet, size) = (Content.Rect, Content.Rect.Size);
            (sheet.AnchorMin, sheet.AnchorMax, sheet.Pivot) = (new Vector2(0, 1), new Vector2(0, 1), new Vector2(0, 1));
            sheet.Size = size;
            Offset = Vector2.Zero;
        }
    }

    private Vector2 Mask(Vector2 way) => new(IsHorizontal ? way.X : 0, IsVertical ? way.Y : 0);
}
