using Ostrel.Hosting;
using Ostrel.Scenes;

namespace Velmora.ClientCore.Singletons;

/// <summary>A scene component of which the game knows one. The classes that build on this say which one, and since when.</summary>
public abstract class SceneSingleton<T> : StageletBehaviour
    where T : SceneSingleton<T>
{
    private static readonly PerGame<T?> Current = new();

    /// <summary>Null until there is one, and from its destruction until the next one.</summary>
    [Living]
    protected static T? Known
    {
        get
        {
            // Hot loops ask here, and Alive() is slow in generic code.
            var current = Current.Value;
            return current.IsAlive() ? current : null;
        }

        set => Current.Value = value;
    }
}
