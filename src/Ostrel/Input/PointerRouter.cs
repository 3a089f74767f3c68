using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.Timing;

namespace Ostrel.Input;

/// <summary>Leads the mouse to the UI element below it, once a frame before all others.</summary>
internal sealed class PointerRouter : IFrameModule
{
    /// <summary>How far the pointer may stray, in world units, before a press becomes a drag.</summary>
    private const float DragThreshold = .12f;

    /// <summary>A press so many seconds after the last one, and no farther from it, may be the second one of a double click.</summary>
    private const double DoubleClickTime = .35;
    private const float DoubleClickReach = .4f;

    private static readonly Slot<PointerRouter> Slot = new(() =>
    {
        var router = new PointerRouter();
        RunningGame.Current.AddModule(router);
        return router;
    });

    private Scenode? _hovered;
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

    public bool IsDown { get; private set; }

    public TouchPhase Phase { get; private set; }

    public bool IsTaken { get; set; }

    /// <summary>From now on the mouse is followed; the first canvas sees to it.</summary>
    public static void Begin() => _ = Main;

    public void Frame()
    {
        var window = RunningGame.Current.Host.Window;
        bool hasMoved = window.Pointer != Position;
        Position = window.Pointer;
        bool isDown = window.IsPointerDown && !window.IsMinimised;
        Phase = (IsDown, isDown) switch
        {
            (false, true) => TouchPhase.Began,
            (true, false) => TouchPhase.Ended,
            (true, true) => hasMoved ? TouchPhase.Moved : TouchPhase.Stationary,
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

        var target = _pressed.Alive() == null && _dragged.Alive() == null ? FindTarget(world) : null;
        Hover(target);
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
            FindHandler<IWheelHandler>(FindTarget(world))?.OnWheel(window.Wheel);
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

    private static T? FindHandler<T>(Scenode? node)
        where T : class => node == null ? null : node.TryGetInParents<T>();

    private void Hover(Scenode? target)
    {
        var handler = FindHandler<IHoverHandler>(target);
        var node = handler is StageletBehaviour component ? component.Node : null;
        if (ReferenceEquals(node, _hovered))
        {
            return;
        }

        if (_hovered != null)
        {
            _hovered.TryGet<IHoverHandler>()?.OnLeave();
        }

        RunningGame.Current.Host.Window.SetPointerShape(PointerShape.Arrow);
        _hovered = node;
        handler?.OnEnter();
    }

    private void Press(Scenode? target, PointerInfo pointer)
    {
        var pressed = FindHandler<IPressHandler>(target);
        if (!ReferenceEquals(pressed, _lastPressed) && IsDoubleClick(pointer))
        {
            IsTaken = true;
            return;
        }

        (_start, _lastPressed, _lastTime) = (pointer, pressed, Clock.UnscaledNow);
        if (target != null)
        {
            IsTaken = true;
            _mayDrag = FindHandler<IDragHandler>(target);
            _pressed = pressed;
            pressed?.OnPress(pointer);
        }
    }

    /// <summary>The second press of a double click is meant for what got the first, not for what has come or gone in between.</summary>
    private bool IsDoubleClick(PointerInfo pointer) =>
        Clock.UnscaledNow - _lastTime < DoubleClickTime && Vector3.Distance(_start.World, pointer.World) < DoubleClickReach;

    private void Move(PointerInfo pointer)
    {
        if (_dragged.Alive() is { } dragged)
        {
            dragged.OnDrag(pointer);
        }
        else if (_mayDrag.Alive() is { } mayDrag && Vector3.Distance(_start.World, pointer.World) > DragThreshold)
        {
            // Whoever drags itself keeps its press; a button in a list loses it to the list.
            if (!ReferenceEquals(_pressed, mayDrag))
            {
                _pressed.Alive()?.OnRelease(pointer);
                _pressed = null;
            }

            _dragged = mayDrag;
            mayDrag.OnDragStart(_start);
            mayDrag.OnDrag(pointer);
        }
    }

    private void Release(PointerInfo pointer)
    {
        var (pressed, dragged) = (_pressed.Alive(), _dragged.Alive());
        (_pressed, _dragged, _mayDrag) = (null, null, null);
        dragged?.OnDragEnd(pointer);
        pressed?.OnRelease(pointer);

        // What gives way under the pointer may have shrunk from below it.
        bool hasStayed = Vector3.Distance(_start.World, pointer.World) < DragThreshold;
        if (pressed is IClickHandler click && dragged == null && (hasStayed || IsAbove(pressed, pointer)))
        {
            click.OnClick(pointer);
        }
    }

    private static bool IsAbove(IPressHandler pressed, PointerInfo pointer) =>
        ReferenceEquals(FindHandler<IPressHandler>(FindTarget(pointer.World)), pressed);
}
