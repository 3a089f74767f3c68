using Ostrel.Hosting;

namespace Ostrel.Scenes;

/// <summary>All living objects of a game, and the callbacks of their components.</summary>
internal sealed class SceneTree
{
    private readonly FrameList<IEveryFrame> _everyFrame = new(static component => component.EveryFrame());
    private readonly FrameList<IFixedStep> _fixedSteps = new(static component => component.FixedStep());
    private readonly FrameList<IAfterUpdates> _afterUpdates = new(static component => component.AfterUpdates());
    private readonly Queue<StageletBehaviour> _toStart = [];
    private readonly List<SceneObject> _toDestroy = [];

    public SceneTree()
    {
        Kept = new Scene(this, "Kept");
        Active = new Scene(this, "");
    }

    public Scene Active { get; private set; }

    /// <summary>What survives the change of scenes.</summary>
    public Scene Kept { get; }

    /// <summary>Changes with the shape of the tree; lists that are sorted by tree order compare it.</summary>
    public int Version { get; set; }

    public void StartLater(StageletBehaviour component) => _toStart.Enqueue(component);

    public void Register(StageletBehaviour component)
    {
        _everyFrame.Add(component);
        _fixedSteps.Add(component);
        _afterUpdates.Add(component);
    }

    public void DestroyLater(SceneObject thing) => _toDestroy.Add(thing);

    public void RunStarts()
    {
        while (_toStart.TryDequeue(out var component))
        {
            component.Start();
        }
    }

    public void RunFixedSteps() => _fixedSteps.Run();

    public void RunUpdates() => _everyFrame.Run();

    public void RunLateUpdates() => _afterUpdates.Run();

    public void RemoveDestroyed()
    {
        // The callbacks may destroy more; that goes in the same sweep.
        for (int i = 0; i < _toDestroy.Count; i++)
        {
            Remove(_toDestroy[i]);
        }

        _toDestroy.Clear();
    }

    public void TellAway(bool isAway)
    {
        foreach (var listener in FindAll<IAwayNotice>())
        {
            if (listener is not StageletBehaviour { IsCreated: true, IsLeaving: false })
            {
                continue;
            }

            try
            {
                listener.OnAway(isAway);
            }
            catch (Exception error)
            {
                Log.Error($"{listener}, {nameof(IAwayNotice)}: {error}");
            }
        }
    }

    public List<T> FindAll<T>()
        where T : class
    {
        var found = new List<T>();
        foreach (var root in Active.Roots.Concat(Kept.Roots))
        {
            root.Collect(found);
        }

        return found;
    }

    /// <summary>Replaces the active scene; its objects go at once.</summary>
    public void Switch(string name)
    {
        var old = Active;
        Active = new Scene(this, name);
        Empty(old);
    }

    public void Clear()
    {
        Empty(Active);
        Empty(Kept);
        _toStart.Clear();
        _toDestroy.Clear();
    }

    private static void Remove(SceneObject thing)
    {
        if (thing is Scenode node)
        {
            node.DestroyNow();
        }
        else if (thing is StageletBehaviour { IsGone: false } component)
        {
            component.Remove();
            component.Node.Drop(component);
        }
    }

    /// <summary>What came last goes first, so that whatever serves others outlives them.</summary>
    private static void Empty(Scene scene)
    {
        foreach (var node in Enumerable.Reverse(scene.RootList.ToArray()))
        {
            node.DestroyNow();
        }
    }
}
