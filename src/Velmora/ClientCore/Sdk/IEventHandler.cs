/*
 * Takes messages of one type; handlers of a base class also fit derived ones.
 */
namespace Velmora.ClientCore.Sdk;

public interface IEventHandler<in T>
{
    void OnNotify(T message);
}
