using Ostrel.Hosting;
using Ostrel.Scenes;
using Velmora.ClientCore.Utilities;

namespace Velmora.ClientCore.Singletons;

/// <summary>A component that a scene brings and that stays from then on. Who overrides the callbacks calls these.</summary>
public abstract class StageletSingleton<T> : StageletBehaviour
    where T : StageletSingleton<T>
{
    private static readonly PerGame<T?> Current = new();

    /// <summary>Null until a scene has created one, and again when that is destroyed.</summary>
    [Living]
    public static T Instance => Current.Value.Alive()!;

    public virtual void DebugLog(string str, params object?[] args) => DebugUtil.Log(Node.Name + "=> " + str, args);

    protected override void OnCreate()
    {
        Current.Value = (T)this;
        Node.KeepAcrossScenes();
    }

    protected override void OnDestroy()
    {
        if (ReferenceEquals(Current.Value, this))
        {
            Current.Value = null;
        }
    }
}
