namespace Ostrel.Hosting;

/// <summary>The most common kind: it only tells that something has happened.</summary>
public sealed class Listeners : ListenerList<Action>
{
    public void Call() => Call(0, static (listener, _) => listener());
}
