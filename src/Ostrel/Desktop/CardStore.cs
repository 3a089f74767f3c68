using System.Collections.Concurrent;
using System.Runtime.CompilerServices;

namespace Ostrel.Desktop;

/// <summary>
/// Knows what stands on the graphics card for pages, meshes, shaders and targets. What the game forgets is given back:
/// the runtime tells so on a thread of its own, the card does it at its next frame.
/// </summary>
internal sealed class CardStore
{
    private readonly ConditionalWeakTable<object, Lease> _leases = [];
    private readonly ConcurrentQueue<Action> _returns = [];

    public T? TryGet<T>(object owner)
        where T : Lease => _leases.TryGetValue(owner, out var lease) ? (T)lease : null;

    /// <summary>Replaces what stood there for it.</summary>
    public T Put<T>(object owner, T lease)
        where T : Lease
    {
        Release(owner);
        _leases.Add(owner, lease);
        return lease;
    }

    public void Release(object owner)
    {
        if (_leases.TryGetValue(owner, out var lease))
        {
            _leases.Remove(owner);
            lease.Dispose();
        }
    }

    /// <summary>To be called by the finalizer of a lease or when it is disposed.</summary>
    public void Return(Action release) => _returns.Enqueue(release);

    /// <summary>Gives back what has come in.</summary>
    public void Clean()
    {
        while (_returns.TryDequeue(out var release))
        {
            release();
        }
    }

    /// <summary>Gives everything back.</summary>
    public void Clear()
    {
        foreach (var (_, lease) in _leases)
        {
            lease.Dispose();
        }

        _leases.Clear();
        Clean();
    }
}
