using System.Collections.Immutable;

namespace Velmora.ClientCore.Announcements;

/// <summary>A bus for typed events: <c>bus.Trigger&lt;ProfileReplacedEvent&gt;().Data(clear: true).Trigger()</c>.</summary>
public class SubjectAggregation
{
    // For each event type T its ImmutableArray<IEventHandler<T>>.
    private readonly Dictionary<Type, object> handlers = [];
    private readonly EventSpawner spawner = EventSpawner.Instance;

    /// <summary>Whoever subscribes twice is called once.</summary>
    public void Subscribe<T>(IEventHandler<T> handler)
        where T : Subject<T>
    {
        var present = HandlersOf<T>();
        if (!present.Contains(handler))
        {
            handlers[typeof(T)] = present.Add(handler);
        }
    }

    /// <summary>Returns the handler by which the callback can be unsubscribed.</summary>
    public IEventHandler<T> Subscribe<T>(Action<T> callback)
        where T : Subject<T>
    {
        var handler = new EventFunctor<T>(callback);
        Subscribe(handler);
        return handler;
    }

    public void Unsubscribe<T>(IEventHandler<T> handler)
        where T : Subject<T> => handlers[typeof(T)] = HandlersOf<T>().Remove(handler);

    /// <summary>A new event to be filled and fired; nobody hears of it before that.</summary>
    public T Trigger<T>()
        where T : Subject<T>, new() => new() { Handlers = HandlersOf<T>(), Spawner = spawner };

    private ImmutableArray<IEventHandler<T>> HandlersOf<T>()
        where T : Subject<T> => handlers.TryGetValue(typeof(T), out object? present) ? (ImmutableArray<IEventHandler<T>>)present : [];
}
