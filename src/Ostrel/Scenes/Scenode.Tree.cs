using System.Numerics;

namespace Ostrel.Scenes;

/// <content>The tree: parents, children and the ways to find them.</content>
public sealed partial class Scenode
{
    /// <summary>The object that it lies in; none at the root. It goes no earlier than its children.</summary>
    [Living]
    public Scenode? Parent { get; private set; }

    [Living]
    public IReadOnlyList<Scenode> Children => ChildList;

    /// <summary>The scene that it lives in; a template has none.</summary>
    public Scene? Scene { get; private set; }

    internal List<Scenode> ChildList { get; } = [];

    /// <summary>Moves it below another object, or to the root of its scene. What is just being destroyed stays where it is.</summary>
    /// <param name="parent">The new parent.</param>
    /// <param name="keepWorld">Whether it stays where it is in the world; else it keeps its place relative to the parent.</param>
    public void SetParent(Scenode? parent, bool keepWorld = true)
    {
        if (_isLeaving)
        {
            return;
        }

        for (var above = parent; above is not null; above = above.Parent)
        {
            if (ReferenceEquals(above, this))
            {
                throw new InvalidOperationException($"'{Path}' can't be moved below itself.");
            }
        }

        var scene = parent is null ? Scene : parent.Scene;
        var world = keepWorld ? Transform.World : Matrix4x4.Identity;
        Detach();
        if (parent is not null)
        {
            Attach(parent);
        }
        else
        {
            SetScene(scene);
        }

        Transform.Invalidate();
        if (keepWorld)
        {
            Transform.SetWorld(world);
        }
    }

    /// <summary>Keeps it when the next scene is loaded. What lies below something kept stays in its place.</summary>
    public void KeepAcrossScenes()
    {
        if (_isLeaving || Scene is not { } scene || ReferenceEquals(scene, scene.Tree.Kept))
        {
            return;
        }

        if (Parent is not null)
        {
            SetParent(null);
        }

        scene.RootList.Remove(this);
        SetScene(scene.Tree.Kept);
    }

    /// <summary>The object at a path of names below this one, such as "BaseBoard/CloseButton"; inactive ones count.</summary>
    [Living]
    public Scenode Find(string path) =>
        TryFind(path) ?? throw new KeyNotFoundException($"'{Path}' has no '{path}'.");

    [Living]
    public Scenode? TryFind(ReadOnlySpan<char> path)
    {
        var node = this;
        bool hasMoved = false;
        foreach (var range in path.SplitAny('/', '\\'))
        {
            var name = path[range];
            if (name.IsEmpty)
            {
                continue;
            }

            node = name is ".." ? node.Parent : node.FindChild(name);
            hasMoved = true;
            if (node is null)
            {
                return null;
            }
        }

        return hasMoved ? node : null;
    }

    internal void SetScene(Scene? scene)
    {
        scene?.RootList.Add(this);
        EnterScene(scene);
        RefreshActive();
    }

    private void Attach(Scenode parent)
    {
        Parent = parent;
        parent.ChildList.Add(this);
        EnterScene(parent.Scene);
        RefreshActive();
    }

    private void Detach()
    {
        if (Parent is { } parent)
        {
            parent.ChildList.Remove(this);
        }
        else
        {
            Scene?.RootList.Remove(this);
        }

        Scene?.NoteChange();
        Parent = null;
    }

    private void EnterScene(Scene? scene)
    {
        scene?.NoteChange();
        if (ReferenceEquals(Scene, scene))
        {
            return;
        }

        Scene = scene;
        foreach (var component in _components)
        {
            component.EnterScene();
        }

        foreach (var child in ChildList)
        {
            child.EnterScene(scene);
        }
    }

    private Scenode? FindChild(ReadOnlySpan<char> name)
    {
        foreach (var child in ChildList)
        {
            if (name.SequenceEqual(child.Name))
            {
                return child;
            }
        }

        return null;
    }
}
