/*
 * Lets managers of different types be started, reset and cleared alike.
 */
namespace Velmora.ClientCore.Singletons;

public interface IManager
{
    void Init();

    void Reset();

    void Clear();
}
