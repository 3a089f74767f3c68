/*
 * Passes two to four values through an inherited Call that takes only one argument: each class
 * packs them into a tuple, and a static lambda, which captures nothing, unpacks them for each
 * listener.
 */
using Ostrel.Hosting;

namespace Velmora.ClientCore.GameEvents;

/// <summary>Something that is announced with up to four values; what needs none is a <see cref="Listeners"/>.</summary>
public sealed class Event<T> : Listeners<T>;

public sealed class Event<T1, T2> : ListenerList<Action<T1, T2>>
{
    /// <summary>
    /// Not a recursion: the tuple doesn't convert to T1, so the inherited Call is chosen.
    /// </summary>
    public void Call(T1 first, T2 second) => Call((first, second), static (listener, all) => listener(all.first, all.second));
}

public sealed class Event<T1, T2, T3> : ListenerList<Action<T1, T2, T3>>
{
    public void Call(T1 first, T2 second, T3 third) =>
        Call((first, second, third), static (listener, all) => listener(all.first, all.second, all.third));
}

public sealed class Event<T1, T2, T3, T4> : ListenerList<Action<T1, T2, T3, T4>>
{
    public void Call(T1 first, T2 second, T3 third, T4 fourth) =>
        Call((first, second, third, fourth), static (listener, all) => listener(all.first, all.second, all.third, all.fourth));
}
