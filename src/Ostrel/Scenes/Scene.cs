namespace Ostrel.Scenes;

/// <summary>A tree of objects with a name. One is active; another one keeps what survives the change of scenes.</summary>
public sealed class Scene
{
    internal Scene(SceneTree tree, string name)
    {
        Tree = tree;
        Name = name;
    }

    public string Name { get; }

    public IReadOnlyList<Scenode> Roots => RootList;

    internal SceneTree Tree { get; }

    internal List<Scenode> RootList { get; } = [];

    /// <summary>Called when the order of the tree may have changed.</summary>
    internal void NoteChange() => Tree.Version++;
}
