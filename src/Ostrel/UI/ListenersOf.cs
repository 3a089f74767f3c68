namespace Ostrel.UI;

/// <summary>The same with a value, such as the new text of a field.</summary>
public sealed class Listeners<T>
{
    private Action<T>? _actions;

    public void Add(Action<T> action) => _actions += action;

    public void Remove(Action<T> action) => _actions -= action;

    public void Clear() => _actions = null;

    public void Call(T value)
    {
        foreach (var action in Delegate.EnumerateInvocationList(_actions))
        {
            try
            {
                action(value);
            }
            catch (Exception error)
            {
                Listeners.Report(action, error);
            }
        }
    }
}
