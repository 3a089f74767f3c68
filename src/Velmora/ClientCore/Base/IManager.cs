/*
 * Sets three steps for managers, none with arguments or a result.
 */
namespace Velmora.ClientCore.Base;

public interface IManager
{
    void Init();

    void Reset();

    void Clear();
}
