namespace Ostrel.Scenes;

/// <summary>
/// What can be destroyed: <see cref="Scenode"/>s and their components. Once it has gone, <c>x == null</c> is
/// true, but its plain fields stay readable, because routines outlive their pieces.
/// </summary>
public abstract class SceneObject
{
    /// <summary>Whether it has been destroyed and the frame in which that happened is over.</summary>
    public bool IsGone { get; private protected set; }

    public static bool operator ==(SceneObject? left, SceneObject? right)
    {
        return ReferenceEquals(left, right) || (IsMissing(left) && IsMissing(right));

        static bool IsMissing(object? value) => value is not SceneObject { IsGone: false };
    }

    public static bool operator !=(SceneObject? left, SceneObject? right) => !(left == right);

    /// <summary>Lets it go at the end of this frame; until then it is there as before.</summary>
    public abstract void Destroy();

    public sealed override bool Equals(object? other) => ReferenceEquals(this, other);

    public sealed override int GetHashCode() => base.GetHashCode();
}
