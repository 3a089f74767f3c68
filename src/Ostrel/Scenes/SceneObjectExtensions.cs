namespace Ostrel.Scenes;

public static class SceneObjectExtensions
{
    /// <summary>The object, or a real null when it has been destroyed. Works for interfaces and generic code, too.</summary>
    public static T? Alive<T>(this T? value)
        where T : class => value is SceneObject { IsGone: true } ? null : value;
}
