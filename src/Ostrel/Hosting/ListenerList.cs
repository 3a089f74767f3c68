namespace Ostrel.Hosting;

/// <summary>
/// Those who want to know when something happens. They are called in order, as they stood when the call
/// began: whoever leaves or joins meanwhile changes the next one. One that fails doesn't keep the others from hearing.
/// </summary>
public abstract class ListenerList<TListener>
    where TListener : Delegate
{
    private TListener? _listeners;

    public bool IsEmpty => _listeners == null;

    /// <summary>Whoever is added twice is called twice.</summary>
    public void Add(TListener? listener) => _listeners = (TListener?)Delegate.Combine(_listeners, listener);

    /// <summary>Takes over those who stand in another list now.</summary>
    public void AddAll(ListenerList<TListener> others) => Add(others._listeners);

    /// <summary>Removes the one that was added last, if it was added several times.</summary>
    public void Remove(TListener? listener) => _listeners = (TListener?)Delegate.Remove(_listeners, listener);

    public void Clear() => _listeners = null;

    public bool Has(TListener listener)
    {
        foreach (var present in Delegate.EnumerateInvocationList(_listeners))
        {
            if (present.Equals(listener))
            {
                return true;
            }
        }

        return false;
    }

    protected void Call<TArguments>(TArguments arguments, Action<TListener, TArguments> call)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(_listeners))
        {
            try
            {
                call(listener, arguments);
            }
            catch (Exception error)
            {
                Log.Error($"{listener.Target ?? listener.Method.DeclaringType}, {listener.Method.Name}: {error}");
            }
        }
    }
}
