using System.Collections.Concurrent;
using Ostrel.Hosting;
using Velmora.ClientCore.Singletons;

namespace Velmora.ClientCore.Announcements;

/// <summary>Brings events of other threads into the game's own, in their order.</summary>
public sealed class EventSpawner : Manager<EventSpawner>
{
    private readonly RunningGame game = RunningGame.Current;
    private readonly ConcurrentQueue<ISubject> eventQueue = new();

    public void TriggerInMainThread(ISubject subject)
    {
        eventQueue.Enqueue(subject);
        game.Post(Deliver);
    }

    /// <summary>What a handler queues meanwhile is delivered with the others.</summary>
    private void Deliver()
    {
        while (eventQueue.TryDequeue(out var subject))
        {
            subject.Trigger();
        }
    }
}
