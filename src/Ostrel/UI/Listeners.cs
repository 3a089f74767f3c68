namespace Ostrel.UI;

/// <summary>
/// Those who want to know when something happens. They are called in order, as they stood when the call
/// began: whoever leaves or joins meanwhile changes the next one.
/// </summary>
public sealed class Listeners
{
    private Action? _actions;

    public bool IsEmpty => _actions == null;

    public void Add(Action action) => _actions += action;

    public void Remove(Action action) => _actions -= action;

    public void Clear() => _actions = null;

    public void Call() => _actions?.Invoke();
}
