/*
 * Receives events from the bus, which subscribes and removes its OnNotify.
 */
namespace Velmora.ClientCore.Announcements;

public interface IEventHandler<in T>
{
    void OnNotify(T message);
}
