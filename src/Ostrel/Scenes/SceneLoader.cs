using Ostrel.Hosting;
using Ostrel.Templates;

#pragma warning disable VEL003 // A scene is made of templates.
namespace Ostrel.Scenes;

/// <summary>Switches scenes. What a scene holds comes from the game, see <see cref="Source"/>.</summary>
public static class SceneLoader
{
    private static readonly PerGame<ISceneSource?> SourceSlot = new();
    private static readonly PerGame<Listeners<Scene>> LoadedSlot = new(static () => new());
    private static readonly PerGame<SceneLoading?> LoadingSlot = new();

    /// <summary>Called when a new scene stands and its objects have been created.</summary>
    public static Listeners<Scene> Loaded => LoadedSlot.Value;

    public static Scene Active => RunningGame.Current.Scenes.Active;

    public static ISceneSource Source
    {
        get => SourceSlot.Value ?? throw new InvalidOperationException("No scene source is set.");
        set => SourceSlot.Value = value;
    }

    /// <summary>All components that are a <typeparamref name="T"/>, in the active scene and among what is kept.</summary>
    [Living]
    public static List<T> FindAll<T>()
        where T : class => RunningGame.Current.Scenes.FindAll<T>();

    /// <summary>Loads a scene in one go. The old one goes when this frame is over.</summary>
    public static SceneLoading Load(string name)
    {
        var loading = LoadInBackground(name);
        loading.IsInOneGo = true;
        loading.MaySwitch = true;
        return loading;
    }

    /// <summary>Prepares a scene over several frames; it is switched to once <see cref="SceneLoading.MaySwitch"/> is set. A later call replaces an earlier one.</summary>
    public static SceneLoading LoadInBackground(string name) => LoadingSlot.Value = new SceneLoading(name, Source.Prepare(name));

    /// <summary>Called between two frames.</summary>
    internal static void Advance()
    {
        if (LoadingSlot.Value is not { } loading || !loading.Advance())
        {
            return;
        }

        LoadingSlot.Value = null;
        var tree = RunningGame.Current.Scenes;
        tree.Switch(loading.Name);
        foreach (var root in Source.GetTemplate(loading.Name).Children)
        {
            root.Instantiate();
        }

        Log.Info($"Scene '{loading.Name}'.");
        loading.IsDone = true;
        Loaded.Call(tree.Active);
    }
}
