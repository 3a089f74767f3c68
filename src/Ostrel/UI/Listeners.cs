using Ostrel.Hosting;

namespace Ostrel.UI;

/// <summary>
/// Those who want to know when something happens. They are called in order, as they stood when the call
/// began: whoever leaves or joins meanwhile changes the next one. One that fails doesn't keep the others from hearing.
/// </summary>
public sealed class Listeners
{
    private Action? _actions;

    public bool IsEmpty => _actions == null;

    public void Add(Action action) => _actions += action;

    public void Remove(Action action) => _actions -= action;

    public void Clear() => _actions = null;

    public void Call()
    {
        foreach (var action in Delegate.EnumerateInvocationList(_actions))
        {
            try
            {
                action();
            }
            catch (Exception error)
            {
                Report(action, error);
            }
        }
    }

    internal static void Report(Delegate action, Exception error) => Log.Error($"{action.Target ?? action.Method.DeclaringType}, {action.Method.Name}: {error}");
}
