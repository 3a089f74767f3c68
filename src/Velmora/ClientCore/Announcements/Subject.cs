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
    internal Listeners<T> Handlers { get; } = new();

    internal EventSpawner? Spawner { get; init; }

    /// <summary>Delivers the event at once.</summary>
    public void Trigger() => Handlers.Call((T)this);

    /// <summary>Has the event delivered in the game's next frame; any thread may call it.</summary>
    public void TriggerInMainThread()
    {
        if (Spawner.IsAlive())
        {
            Spawner.TriggerInMainThread(this);
        }
    }
}
