namespace Velmora.ClientCore.Announcements;

/// <summary>Makes a handler of a callback.</summary>
public sealed class EventFunctor<T>(Action<T>? functor) : IEventHandler<T>
{
    public void OnNotify(T message) => functor?.Invoke(message);
}
