namespace Ostrel.Scenes;

/// <summary>
/// What can be destroyed: <see cref="Scenode"/>s and their components. Once it has gone, <see cref="SceneObjectExtensions.Alive"/> gives
/// null, but its plain fields stay readable, because routines outlive their pieces.
/// </summary>
public abstract class SceneObject
{
    /// <summary>Whether it has been destroyed and the frame in which that happened is over.</summary>
    public bool IsGone { get; private protected set; }

    /// <summary>Lets it go at the end of this frame; until then it is there as before.</summary>
    public abstract void Destroy();
}
