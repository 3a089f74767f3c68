using Ostrel.Resources;
using Ostrel.Scenes;
using Velmora.AppShell.Services;
using Velmora.ClientCore.Resources;

namespace Velmora.StartUp;

/// <summary>Finds the scenes: the first ones among the packaged content, home and the board in their bundles.</summary>
internal sealed class SceneTemplates : ISceneSource
{
    private const string BoardScenes = "Match3Submodule/Export/Scenes/";
    private const string HomeScenes = "DecorationSubmodule/Export/Scenes/";

    /// <summary>Whoever asks for a scene that can't be read hears of that at once.</summary>
    public IEnumerator<float> Prepare(string name)
    {
        GetTemplate(name);
        return Enumerable.Repeat(1f, 1).GetEnumerator();
    }

    public Scenode GetTemplate(string name) =>
        PackagedResources.Load<Scenode>("Scenes/" + name).Alive()
            ?? ResourcesManager.Instance.LoadResource<Scenode>((name == TessalyCommonConst.LobbySceneName ? HomeScenes : BoardScenes) + name).Alive()
            ?? throw new KeyNotFoundException($"There is no scene '{name}'.");
}
