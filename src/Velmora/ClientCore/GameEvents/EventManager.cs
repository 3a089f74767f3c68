using Ostrel.Hosting;
using Velmora.ClientCore.Singletons;

namespace Velmora.ClientCore.GameEvents;

/// <summary>Tells the parts of the game what has happened elsewhere: an id and at most one argument. The start scene brings it.</summary>
public sealed class EventManager : StageletSingleton<EventManager>
{
    private readonly Dictionary<EventManagerType, Event<object?>> m_EventHandlers = [];

    /// <summary>Whether each event is written to the log.</summary>
    public bool ShowEventLog { get; set; }

    public static void Subscribe(EventManagerType key, Action<object?> handler)
    {
        if (!IsThere())
        {
            return;
        }

        var all = Instance.m_EventHandlers;
        if (!all.TryGetValue(key, out var handlers))
        {
            all[key] = handlers = new Event<object?>();
        }

        if (handlers.Has(handler))
        {
            Log.Error("Subscribe same handler by key : " + key);
            return;
        }

        handlers.Add(handler);
    }

    /// <summary>Also for who leaves when the game ends, and this has gone already.</summary>
    public static void Unsubscribe(EventManagerType key, Action<object?> handler)
    {
        if (Instance == null || !Instance.m_EventHandlers.TryGetValue(key, out var handlers))
        {
            return;
        }

        if (!handlers.Has(handler))
        {
            Log.Error("Unsubscribe unknown handler by key : " + key);
            return;
        }

        handlers.Remove(handler);
        if (handlers.IsEmpty)
        {
            Instance.m_EventHandlers.Remove(key);
        }
    }

    /// <summary>Forgets all who listen to the event.</summary>
    public static void Unsubscribe(EventManagerType key)
    {
        if (IsThere())
        {
            Instance.m_EventHandlers.Remove(key);
        }
    }

    /// <summary>The value becomes an object only when somebody listens.</summary>
    public static void Fire<T>(EventManagerType key, T arg)
        where T : struct
    {
        if (Instance == null || Instance.ShowEventLog || Instance.m_EventHandlers.ContainsKey(key))
        {
            Fire(key, (object)arg);
        }
    }

    public static void Fire(EventManagerType key, object? arg = null)
    {
        if (!IsThere())
        {
            return;
        }

        if (Instance.ShowEventLog)
        {
            Log.Info("EventManager Fire Event : " + key);
        }

        if (Instance.m_EventHandlers.TryGetValue(key, out var handlers))
        {
            handlers.Call(arg);
        }
    }

    public static bool Check(EventManagerType key, Action<object?> handler) =>
        IsThere() && Instance.m_EventHandlers.TryGetValue(key, out var handlers) && handlers.Has(handler);

    protected override void OnCreate()
    {
        if (Instance != null)
        {
            Log.Error("more than one EventManager !");
            return;
        }

        base.OnCreate();
    }

    private static bool IsThere()
    {
        if (Instance != null)
        {
            return true;
        }

        Log.Error("EventManager did not init");
        return false;
    }
}
