using Ostrel.Hosting;

namespace Velmora.ClientCore.Announcements;

/// <summary>The bus for events of the services: storage, account, downloads, advertisements.</summary>
public sealed class EventManager : SubjectAggregation
{
    private static readonly PerGame<EventManager> Current = new(static () => new EventManager());

    public static EventManager Instance => Current.Value;
}
