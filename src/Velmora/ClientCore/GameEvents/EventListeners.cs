using Ostrel.Hosting;

namespace Velmora.ClientCore.GameEvents;

/// <summary>
/// Those who want to know when something happens, in the order in which they came. They are called as they
/// stood when the call began, and one that fails doesn't keep the others from hearing.
/// </summary>
public abstract class EventListeners<TListener>
    where TListener : Delegate
{
    private TListener? listeners;

    public bool IsEmpty => listeners == null;

    public void AddListener(TListener? listener) => listeners = (TListener?)Delegate.Combine(listeners, listener);

    /// <summary>Removes the one that was added last, if it was added several times.</summary>
    public void RemoveListener(TListener? listener) => listeners = (TListener?)Delegate.Remove(listeners, listener);

    public bool Has(TListener listener)
    {
        foreach (var present in Delegate.EnumerateInvocationList(listeners))
        {
            if (present.Equals(listener))
            {
                return true;
            }
        }

        return false;
    }

    private protected void Call<TArguments>(TArguments arguments, Action<TListener, TArguments> call)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                call(listener, arguments);
            }
            catch (Exception error)
            {
                Log.Error($"{listener.Method.DeclaringType?.Name}.{listener.Method.Name}: {error}");
            }
        }
    }
}
