using Ostrel.Hosting;
using Velmora.ClientCore.Utilities;

namespace Velmora.ClientCore.Singletons;

/// <summary>A plain object of which the first access makes the only one.</summary>
public abstract class CommonSingleton<T>
    where T : CommonSingleton<T>, new()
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

            // Stored before the hook runs, so that whoever the hook calls finds the same one.
            var created = Current.Value = new T();
            created.OnFirstAccess();
            return created;
        }
    }

    public virtual void DebugLog(string str, params object?[] args) => DebugUtil.Log(GetType().Name + "=> " + str, args);

    private protected virtual void OnFirstAccess()
    {
    }
}
