namespace Velmora.ClientCore.GameEvents;

public sealed class Event : EventListeners<Action>
{
    public void Invoke() => Call(0, static (listener, _) => listener());
}

public sealed class Event<T> : EventListeners<Action<T>>
{
    public void Invoke(T argument) => Call(argument, static (listener, argument) => listener(argument));
}

public sealed class Event<T1, T2> : EventListeners<Action<T1, T2>>
{
    public void Invoke(T1 first, T2 second) => Call((first, second), static (listener, all) => listener(all.first, all.second));
}

public sealed class Event<T1, T2, T3> : EventListeners<Action<T1, T2, T3>>
{
    public void Invoke(T1 first, T2 second, T3 third) =>
        Call((first, second, third), static (listener, all) => listener(all.first, all.second, all.third));
}

public sealed class Event<T1, T2, T3, T4> : EventListeners<Action<T1, T2, T3, T4>>
{
    public void Invoke(T1 first, T2 second, T3 third, T4 fourth) =>
        Call((first, second, third, fourth), static (listener, all) => listener(all.first, all.second, all.third, all.fourth));
}
