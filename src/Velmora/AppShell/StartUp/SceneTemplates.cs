/*
 * Loads scene templates by name from the packaged "Scenes/" folder, and throws for a name that has
 * none.
 */
using Ostrel.Resources;
using Ostrel.Scenes;

namespace Velmora.AppShell.StartUp;

/// <summary>Finds the scenes among the packaged content.</summary>
internal sealed class SceneTemplates : ISceneSource
{
    public IEnumerator<float> Prepare(string name)
    {
        // Runs only at the first MoveNext, so a missing scene throws there and not when Prepare is
        // called.
        GetTemplate(name);
        yield return 1;
    }

    public Scenode GetTemplate(string name) =>
        PackagedResources.Load<Scenode>("Scenes/" + name).Alive() ?? throw new KeyNotFoundException($"There is no scene '{name}'.");
}
