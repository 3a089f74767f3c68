/*
 * Passes calls on to the OstrelSubject found on the node itself. Each public method asks
 * TryGetSubject first, which logs a warning when the node is missing, no longer alive or without
 * that component. Subscribing and unsubscribing then return false, while Notification returns a
 * new event made without a subject.
 */
using Ostrel.Scenes;
using Velmora.ClientCore.Announcements;
using Velmora.ClientCore.Utilities;

namespace Velmora.Spare;

/// <summary>Reaches the <see cref="OstrelSubject"/> of a scene object. Where there is none, nobody subscribes and nobody hears.</summary>
public static class Scenode_OstrelSubject
{
    /// <summary>A new event to be filled and fired.</summary>
    public static T Notification<T>(this Scenode? node)
        where T : Subject<T>, new() => TryGetSubject(node, out var subject) ? subject.Notification<T>() : new T();

    public static bool Subscribe<T>(this Scenode? node, IEventHandler<T> handler)
        where T : Subject<T>
    {
        bool isThere = TryGetSubject(node, out var subject);
        if (isThere)
        {
            subject.Subscribe(handler);
        }

        return isThere;
    }

    /// <summary>
    /// The result tells whether a subject was there, not whether the handler had been subscribed to
    /// it.
    /// </summary>
    public static bool Unsubscribe<T>(this Scenode? node, IEventHandler<T> handler)
        where T : Subject<T>
    {
        bool isThere = TryGetSubject(node, out var subject);
        if (isThere)
        {
            subject.Unsubscribe(handler);
        }

        return isThere;
    }

    /// <summary>
    /// When this returns false, subject is null despite its type, so callers must check the result
    /// before using it.
    /// </summary>
    private static bool TryGetSubject(Scenode? node, out OstrelSubject subject)
    {
        subject = node.Alive()?.TryGet<OstrelSubject>()!;
        if (subject == null)
        {
            DebugUtil.LogWarning("{0} has no OstrelSubject", node);
        }

        return subject != null;
    }
}
