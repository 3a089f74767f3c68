using Ostrel.Scenes;

namespace Velmora.ClientCore.Singletons;

/// <summary>
/// A scene component of which there is always one: the scene's own, else one that the first access makes
/// and that survives the change of scenes.
/// </summary>
public abstract class Manager<T> : SceneSingleton<T>
    where T : Manager<T>, new()
{
    [Living]
    public static T Instance => Known ?? (Known = SceneLoader.FindAll<T>().FirstOrDefault() ?? Create());

    /// <summary>Called once inside the first access to <see cref="Instance"/>, unless the scene brought the component.</summary>
    protected virtual void InitImmediately()
    {
    }

    private static T Create()
    {
        var node = new Scenode($"{typeof(T).FullName} (Singleton)");
        node.KeepAcrossScenes();

        // Stored before the hook runs, so that whoever the hook calls finds the same one.
        var manager = Known = node.Add<T>();
        manager.InitImmediately();
        return manager;
    }
}
