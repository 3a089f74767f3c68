using Ostrel.Hosting;

namespace Velmora.ClientCore.Announcements;

/// <summary>A bus for typed events: <c>bus.Trigger&lt;ProfileReplacedEvent&gt;().Data(clear: true).Trigger()</c>.</summary>
public class SubjectAggregation
{
    // For each event type T its Listeners<T>.
    private readonly Dictionary<Type, object> handlers = [];
    private readonly EventSpawner spawner = EventSpawner.Instance;

    /// <summary>Whoever subscribes twice is called once.</summary>
    public void Subscribe<T>(IEventHandler<T> handler)
        where T : Subject<T>
    {
        var present = HandlersOf<T>();
        if (!present.Has(handler.OnNotify))
        {
            present.Add(handler.OnNotify);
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
        where T : Subject<T> => HandlersOf<T>().Remove(handler.OnNotify);

    /// <summary>A new event to be filled and fired; nobody hears of it before that.</summary>
    public T Trigger<T>()
        where T : Subject<T>, new()
    {
        var message = new T { Spawner = spawner };
        message.Handlers.AddAll(HandlersOf<T>());
        return message;
    }

    private Listeners<T> HandlersOf<T>()
        where T : Subject<T>
    {
        if (!handlers.TryGetValue(typeof(T), out object? present))
        {
            handlers[typeof(T)] = present = new Listeners<T>();
        }

        return (Listeners<T>)present;
    }
}
