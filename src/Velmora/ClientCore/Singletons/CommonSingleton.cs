using Ostrel.Hosting;
using Velmora.ClientCore.Utilities;

namespace Velmora.ClientCore.Singletons;

/// <summary>A plain object of which the first access makes the only one; no hook runs.</summary>
public abstract class CommonSingleton<T>
    where T : CommonSingleton<T>, new()
{
    private static readonly PerGame<T> Current = new(static () => new T());

    public static T Instance => Current.Value;

    public virtual void DebugLog(string str, params object?[] args) => DebugUtil.Log(GetType().Name + "=> " + str, args);
}
