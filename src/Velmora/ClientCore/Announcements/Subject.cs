using System.Collections.Immutable;
using Ostrel.Hosting;
using Ostrel.Scenes;

namespace Velmora.ClientCore.Announcements;

/// <summary>
/// The base of all event types: <c>class LoginEvent : Subject&lt;LoginEvent&gt;</c>. An event carries its data and
/// those who were subscribed when the bus handed it out.
/// </summary>
public abstract class Subject<T> : ISubject
    where T : Subject<T>
{
    internal ImmutableArray<IEventHandler<T>> Handlers { get; set; } = [];

    internal EventSpawner? Spawner { get; set; }

    /// <summary>Delivers the event at once. A handler that fails doesn't keep the others from hearing.</summary>
    public void Trigger()
    {
        foreach (var handler in Handlers)
        {
            try
            {
                handler.OnNotify((T)this);
            }
            catch (Exception error)
            {
                Log.Error($"{handler}, {typeof(T).Name}: {error}");
            }
        }
    }

    /// <summary>Has the event delivered in the game's next frame; any thread may call it.</summary>
    public void TriggerInMainThread()
    {
        if (Spawner.IsAlive())
        {
            Spawner.TriggerInMainThread(this);
        }
    }
}
