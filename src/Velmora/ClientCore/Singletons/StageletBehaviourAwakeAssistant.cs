using Ostrel.Scenes;

namespace Velmora.ClientCore.Singletons;

/// <summary>Gives a component class its <see cref="main"/>: the one that was created last. Others may exchange it.</summary>
public abstract class StageletBehaviourAwakeAssistant<T> : SceneSingleton<T>
    where T : StageletBehaviourAwakeAssistant<T>
{
    /// <summary>Null until there is one, and from its destruction until the next one.</summary>
    [Living]
    public static T main
    {
        get => Known!;
        set => Known = value;
    }

    protected override void OnCreate() => main = (T)this;
}
