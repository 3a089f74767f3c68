namespace Ostrel.Hosting;

/// <summary>The same with a value, such as the new text of a field.</summary>
public class Listeners<T> : ListenerList<Action<T>>
{
    public void Call(T value) => Call(value, static (listener, value) => listener(value));
}
