using Ostrel.Scenes;

namespace Velmora.ClientCore.Singletons;

/// <summary>Gives a component class its <see cref="main"/>: the one that entered a scene last, even on an inactive object.</summary>
public abstract class StageletBehaviourAssistant<T> : SceneSingleton<T>
    where T : StageletBehaviourAssistant<T>
{
    private bool hasEntered;

    /// <summary>Null until there is one, and from its destruction until the next one.</summary>
    [Living]
    public static T main => Known!;

    protected override void OnEnterScene()
    {
        // It is called again when the object moves to another scene.
        if (!hasEntered)
        {
            hasEntered = true;
            Known = (T)this;
        }
    }
}
