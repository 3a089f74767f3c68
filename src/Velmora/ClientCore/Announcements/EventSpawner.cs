using System.Collections.Concurrent;
using Ostrel.Scenes;
using Velmora.ClientCore.Singletons;

namespace Velmora.ClientCore.Announcements;

/// <summary>Brings events of other threads into the game's own, in their order.</summary>
public sealed class EventSpawner : Manager<EventSpawner>, IEveryFrame
{
    private readonly ConcurrentQueue<ISubject> eventQueue = new();

    public void TriggerInMainThread(ISubject subject) => eventQueue.Enqueue(subject);

    public void EveryFrame()
    {
        while (eventQueue.TryDequeue(out var subject))
        {
            subject.Trigger();
        }
    }
}
