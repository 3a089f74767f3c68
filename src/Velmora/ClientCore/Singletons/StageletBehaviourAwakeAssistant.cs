using Ostrel.Hosting;
using Ostrel.Scenes;

namespace Velmora.ClientCore.Singletons;

/// <summary>Gives a component class its <see cref="main"/>: the one that was created last. Others may exchange it.</summary>
public abstract class StageletBehaviourAwakeAssistant<T> : StageletBehaviour
    where T : StageletBehaviourAwakeAssistant<T>
{
    private static readonly PerGame<T?> Main = new();

    /// <summary>Null until there is one, and from its destruction until the next one.</summary>
    [Living]
    public static T main
    {
        get => Main.Value.Alive()!;
        set => Main.Value = value;
    }

    protected override void OnCreate() => main = (T)this;
}
