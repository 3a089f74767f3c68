using Ostrel.Scenes;
using Velmora.ClientCore.Announcements;

namespace Velmora.Spare;

/// <summary>Gives a scene object a bus of its own.</summary>
public sealed class OstrelSubject : StageletBehaviour
{
    private readonly SubjectAggregation container = new();

    public void Subscribe<T>(IEventHandler<T> handler)
        where T : Subject<T> => container.Subscribe(handler);

    public IEventHandler<T> Subscribe<T>(Action<T> callback)
        where T : Subject<T> => container.Subscribe(callback);

    public void Unsubscribe<T>(IEventHandler<T> handler)
        where T : Subject<T> => container.Unsubscribe(handler);

    /// <summary>A new event to be filled and fired.</summary>
    public T Notification<T>()
        where T : Subject<T>, new() => container.Trigger<T>();
}
