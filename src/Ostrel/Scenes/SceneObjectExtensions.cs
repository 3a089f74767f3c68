using System.Diagnostics.CodeAnalysis;

namespace Ostrel.Scenes;

/// <summary>How to ask whether a scene object that was kept is still there, also behind interfaces and in generic code.</summary>
public static class SceneObjectExtensions
{
    /// <summary>The object, or null when it has been destroyed.</summary>
    [Living]
    public static T? Alive<T>(this T? value)
        where T : class => value is SceneObject { IsGone: true } ? null : value;

    /// <summary>Whether it is there and has not been destroyed.</summary>
    public static bool IsAlive([NotNullWhen(true)] this SceneObject? value) => value is { IsGone: false };

    /// <inheritdoc cref="IsAlive(SceneObject)"/>
    public static bool IsAlive([NotNullWhen(true)] this object? value) => value is not (null or SceneObject { IsGone: true });
}
