using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.Timing;
using Ostrel.UI;

#pragma warning disable VEL003 // A group can lock what lies below it.
namespace Ostrel.Input;

/// <summary>Leads the mouse to the UI element below it, once a frame before all others.</summary>
internal sealed class PointerRouter : IFrameModule
{
    /// <summary>How far the pointer may stray, in world units, before a press becomes a drag.</summary>
    private const float DragThreshold = .12f;

    /// <summary>A press so many seconds after the last one, and no farther from it, may be the second one of a double click.</summary>
    private const double DoubleClickTime = .5;
    private const float DoubleClickReach = .4f;

    private static readonly PerGame<PointerRouter> Slot = new(() =>
    {
        var router = new PointerRouter();
        RunningGame.Current.AddModule(router);
        return router;
    });

    private IHoverHandler? _hovered;
    private IPressHandler? _pressed;
    private IDragHandler? _dragged;
    private IDragHandler? _mayDrag;
    private IPressHandler? _lastPressed;
    private double _lastTime = double.NegativeInfinity;
    private PointerInfo _start;
    private Vector3 _last;

    public static PointerRouter Main => Slot.Value;

    public int Order => -10;

    public Vector2 Position { get; private set; }

    public Vector2 Delta { get; private set; }

    public bool IsDown { get; private set; }

    public TouchPhase Phase { get; private set; }

    public bool IsTaken { get; set; }

    /// <summary>From now on the mouse is followed; the first canvas sees to it.</summary>
    public static void Begin() => _ = Main;

    public void Frame()
    {
        var window = RunningGame.Current.Host.Window;
        (Delta, Position) = (window.Pointer - Position, window.Pointer);
        bool isDown = window.IsPointerDown && !window.IsMinimised;
        Phase = (IsDown, isDown) switch
        {
            (false, true) => TouchPhase.Began,
            (true, false) => TouchPhase.Ended,
            (true, true) => Delta != Vector2.Zero ? TouchPhase.Moved : TouchPhase.Stationary,
            _ => TouchPhase.None,
        };
        IsDown = isDown;
        var world = UiView.ToWorld(Position);
        var pointer = new PointerInfo(Position, world, world - _last);
        _last = world;
        if (Phase is TouchPhase.None or TouchPhase.Began)
        {
            IsTaken = false;
        }

        Scenode? target = null;
        if (_pressed.Alive() == null && _dragged.Alive() == null)
        {
            target = isDown || window.HasPointer ? FindTarget(world) : null;
            Hover(target, pointer);
        }

        switch (Phase)
        {
            case TouchPhase.Began:
                Press(target, pointer);
                break;
            case TouchPhase.Moved:
                Move(pointer);
                break;
            case TouchPhase.Ended:
                Release(pointer);
                break;
        }

        if (window.Wheel != 0)
        {
            Tell(FindHandler<IWheelHandler>(FindTarget(world)), window.Wheel, static (handler, notches) => handler.OnWheel(notches));
        }
    }

    private static Scenode? FindTarget(Vector3 world)
    {
        var visuals = VisualList.Sorted;
        for (int i = visuals.Length - 1; i >= 0; i--)
        {
            if (visuals[i].IsEnabled && visuals[i].Alive() is IPointerTarget target && target.IsHit(new Vector2(world.X, world.Y)))
            {
                return target.Node;
            }
        }

        return null;
    }

    /// <summary>The nearest one from an object upwards. Those in a locked group don't answer, nor what isn't to be seen yet.</summary>
    private static T? FindHandler<T>(Scenode? target)
        where T : class
    {
        T? found = null;
        for (var node = target != null && PageSupply.Current.Hides(target) ? null : target; node != null; node = node.Parent)
        {
            found ??= node.TryGet<T>();
            if (node.TryGet<UiGroup>() is { IsInteractable: false })
            {
                found = null;
            }
        }

        return found;
    }

    /// <summary>A mistake in one answer ends only that one.</summary>
    private static void Tell<THandler, TNews>(THandler? handler, TNews news, Action<THandler, TNews> tell)
        where THandler : class
    {
        if (handler.Alive() is not { } living)
        {
            return;
        }

        try
        {
            tell(living, news);
        }
        catch (Exception error)
        {
            Log.Error($"{living}, {typeof(THandler).Name}: {error}");
        }
    }

    private void Hover(Scenode? target, PointerInfo pointer)
    {
        var handler = FindHandler<IHoverHandler>(target);
        if (ReferenceEquals(handler, _hovered))
        {
            return;
        }

        Tell(_hovered, pointer, static (handler, _) => handler.OnLeave());
        RunningGame.Current.Host.Window.SetPointerShape(PointerShape.Arrow);
        _hovered = handler;
        Tell(handler, pointer, static (handler, _) => handler.OnEnter());
    }

    private void Press(Scenode? target, PointerInfo pointer)
    {
        var pressed = FindHandler<IPressHandler>(target);
        if (!ReferenceEquals(pressed, _lastPressed) && IsDoubleClick(pointer))
        {
            IsTaken = true;
            return;
        }

        (_start, _lastPressed, _lastTime) = (pointer, pressed, Clock.RealNow);
        if (target != null)
        {
            IsTaken = true;
            _mayDrag = FindHandler<IDragHandler>(target);
            if (_mayDrag.Alive()?.IsMoving == true)
            {
                StartDrag(pointer);
                return;
            }

            _pressed = pressed;
            Tell(pressed, pointer, static (handler, at) => handler.OnPress(at));
        }
    }

    /// <summary>The second press of a double click is meant for what got the first, not for what has come or gone in between.</summary>
    private bool IsDoubleClick(PointerInfo pointer) =>
        Clock.RealNow - _lastTime < DoubleClickTime && Vector3.Distance(_start.World, pointer.World) < DoubleClickReach;

    private void Move(PointerInfo pointer)
    {
        if (_dragged.Alive() == null && _mayDrag.Alive() != null && Vector3.Distance(_start.World, pointer.World) > DragThreshold)
        {
            StartDrag(pointer);
        }

        Tell(_dragged, pointer, static (handler, at) => handler.OnDrag(at));
    }

    private void StartDrag(PointerInfo pointer)
    {
        // Whoever drags itself keeps its press; a button in a list loses it to the list.
        if (!ReferenceEquals(_pressed, _mayDrag))
        {
            Tell(_pressed, pointer, static (handler, at) => handler.OnRelease(at));
            _pressed = null;
        }

        _lastTime = double.NegativeInfinity; // No double click begins with a drag.
        _dragged = _mayDrag;
        Tell(_dragged, _start, static (handler, at) => handler.OnDragStart(at));
    }

    private void Release(PointerInfo pointer)
    {
        var (pressed, dragged) = (_pressed.Alive(), _dragged.Alive());
        (_pressed, _dragged, _mayDrag) = (null, null, null);
        Tell(dragged, pointer, static (handler, at) => handler.OnDragEnd(at));
        Tell(pressed, pointer, static (handler, at) => handler.OnRelease(at));
        if (dragged == null && pressed is IClickHandler click && IsClick(pressed, pointer))
        {
            Tell(click, pointer, static (handler, at) => handler.OnClick(at));
        }
    }

    /// <summary>Whether the button was released where it was pressed. What gives way under the pointer may have shrunk from below it.</summary>
    private bool IsClick(IPressHandler pressed, PointerInfo pointer)
    {
        bool hasStayed = Vector3.Distance(_start.World, pointer.World) < DragThreshold;
        var target = hasStayed ? ((StageletBehaviour)pressed).Node : FindTarget(pointer.World);
        return ReferenceEquals(FindHandler<IPressHandler>(target), pressed);
    }
}
