using Ostrel.Scenes;
using Velmora.ClientCore.Utilities;

namespace Velmora.ClientCore.Singletons;

/// <summary>A component that a scene brings and that stays from then on. Who overrides the callback calls this one.</summary>
public abstract class StageletSingleton<T> : SceneSingleton<T>
    where T : StageletSingleton<T>
{
    /// <summary>Null until a scene has created one, and again when that is destroyed.</summary>
    [Living]
    public static T Instance => Known!;

    public virtual void DebugLog(string str, params object?[] args) => DebugUtil.Log(Node.Name + "=> " + str, args);

    protected override void OnCreate()
    {
        Known = (T)this;
        Node.KeepAcrossScenes();
    }
}
