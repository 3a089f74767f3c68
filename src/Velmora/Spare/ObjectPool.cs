using Ostrel.Hosting;

namespace Velmora.Spare;

/// <summary>Here used objects wait until they are needed again, by class. They come back as they were left.</summary>
public static class ObjectPool
{
    private static readonly PerGame<Dictionary<Type, IObjectPool>> Pools = new(static () => []);

    public static ObjectPoolImp<T> Get<T>()
        where T : new()
    {
        if (!Pools.Value.TryGetValue(typeof(T), out var pool))
        {
            Pools.Value.Add(typeof(T), pool = new ObjectPoolImp<T>());
        }

        return (ObjectPoolImp<T>)pool;
    }

    public static void Shrink()
    {
        foreach (var pool in Pools.Value.Values)
        {
            pool.Shrink();
        }
    }
}
