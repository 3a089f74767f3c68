using Ostrel.Hosting;
using Ostrel.Input;
using Ostrel.Scenes;

namespace Velmora.AppShell.Widgets;

/// <summary>Tells others what the pointer does on an element.</summary>
public sealed class EventTriggerListener : StageletBehaviour, IUiElement, IClickHandler, IPressHandler, IHoverHandler
{
    public Listeners<PointerInfo> OnClick { get; } = new();

    public Listeners<PointerInfo> OnDown { get; } = new();

    public Listeners OnEnter { get; } = new();

    public Listeners OnExit { get; } = new();

    public Listeners<PointerInfo> OnUp { get; } = new();

    /// <summary>The one of an element, which gets one if it has none.</summary>
    public static EventTriggerListener Get(Scenode go) => go.GetOrAdd<EventTriggerListener>();

    void IClickHandler.OnClick(PointerInfo pointer) => OnClick.Call(pointer);

    void IPressHandler.OnPress(PointerInfo pointer) => OnDown.Call(pointer);

    void IPressHandler.OnRelease(PointerInfo pointer) => OnUp.Call(pointer);

    void IHoverHandler.OnEnter() => OnEnter.Call();

    void IHoverHandler.OnLeave() => OnExit.Call();
}
