/*
 * Keeps one MCacheInfo that callers share through the manager's Instance.
 */
using Velmora.ClientCore.Singletons;

namespace Velmora.Economy.Wallet;

public sealed class MCacheInfoManager : BaseManager<MCacheInfoManager>
{
    public MCacheInfo cacheInfo { get; } = new();
}
