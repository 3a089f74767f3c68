using Ostrel.Hosting;

namespace Velmora.ClientCore.Singletons;

/// <summary>A plain object of which the first access makes the only one.</summary>
public abstract class BaseManager<T> : IManager
    where T : BaseManager<T>, new()
{
    private static readonly PerGame<T?> Current = new();

    public static T Instance
    {
        get
        {
            if (Current.Value is { } current)
            {
                return current;
            }

            // Stored before Init runs, so that whoever Init calls finds the same one.
            var created = Current.Value = new T();
            created.Init();
            return created;
        }
    }

    public bool IsInit { get; private set; }

    /// <summary>Called once, inside the first access to <see cref="Instance"/>.</summary>
    public virtual void Init() => IsInit = true;

    public virtual void Reset()
    {
    }

    public virtual void Clear()
    {
    }
}
