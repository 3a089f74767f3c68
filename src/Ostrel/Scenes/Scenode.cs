using System.Buffers;
using Ostrel.Hosting;

namespace Ostrel.Scenes;

/// <summary>
/// An object of a scene: a name, a place, ordered children and components. It lives in a scene, or it is
/// part of a template: then it lies dormant and none of its components has been called.
/// </summary>
public sealed partial class Scenode : SceneObject
{
    private readonly List<StageletBehaviour> _components = [];
    private bool _isActiveSelf = true;
    private bool _isDestroyed;
    private bool _isLeaving;

    /// <summary>A new object below <paramref name="parent"/>, or at the root of the active scene.</summary>
    public Scenode(string name, Scenode? parent = null)
        : this(name, isRect: parent?.Transform is RectTransform)
    {
        if (!parent.IsAlive())
        {
            SetScene(RunningGame.Current.Scenes.Active);
        }
        else
        {
            Attach(parent);
        }
    }

    private Scenode(string name, bool isRect)
    {
        Name = name;
        Transform = isRect ? new RectTransform(this) : new Transform(this);
    }

    public string Name { get; set; }

    /// <summary>Which cameras see it; see <see cref="Layers"/>. Without one of its own it has its parent's.</summary>
    public int Layer
    {
        get => OwnLayer ?? Parent?.Layer ?? Layers.Default;
        set
        {
            OwnLayer = value;
            Scene?.NoteChange();
        }
    }

    /// <summary>Raises the drawing order of everything here: it counts on top of the visuals' own orders and of the parents' lifts.</summary>
    public int Lift
    {
        get;
        set
        {
            field = value;
            Scene?.NoteChange();
        }
    }

    public Transform Transform { get; private set; }

    /// <summary>The placement as a UI rectangle; only asked for where there is one.</summary>
    public RectTransform Rect => Transform as RectTransform
        ?? throw new InvalidOperationException($"'{Path}' is no UI element.");

    /// <summary>Its own switch; it is active only if all its parents are, too.</summary>
    public bool IsActiveSelf => _isActiveSelf;

    /// <summary>Whether it takes part in the game: it lives in a scene, and it and all its parents are switched on.</summary>
    public bool IsActive { get; private set; }

    /// <summary>Whether it belongs to a template.</summary>
    public bool IsDormant => Scene == null && !IsGone;

    public IReadOnlyList<StageletBehaviour> Components => _components;

    /// <summary>Names from the root down, for messages.</summary>
    public string Path => Parent is { } parent ? parent.Path + "/" + Name : Name;

    /// <summary>A dormant object, for templates.</summary>
    public static Scenode CreateDormant(string name, bool isRect = false) => new(name, isRect);

    public void SetActive(bool isActive)
    {
        if (_isActiveSelf != isActive)
        {
            _isActiveSelf = isActive;
            RefreshActive();
        }
    }

    public override void Destroy()
    {
        if (!_isDestroyed && Scene != null)
        {
            _isDestroyed = true;
            RunningGame.Current.Scenes.DestroyLater(this);
        }
    }

    /// <summary>Removes it at once, for emptying a container that is filled again in the same frame.</summary>
    public void DestroyNow()
    {
        if (_isLeaving)
        {
            return;
        }

        _isDestroyed = true;
        RemoveComponents();
        Detach();
        Leave();
    }

    /// <summary>Destroys all children, normally at the end of the frame.</summary>
    public void DestroyChildren(bool atOnce = false)
    {
        // The last callbacks of one may take others along.
        foreach (var child in Enumerable.Reverse(ChildList.ToArray()))
        {
            if (atOnce)
            {
                child.DestroyNow();
            }
            else
            {
                child.Destroy();
            }
        }
    }

    public override string ToString() => Name;

    internal int? OwnLayer { get; set; }

    internal void UseRect()
    {
        if (Transform is not RectTransform)
        {
            var plain = Transform;
            Transform = new RectTransform(this);
            plain.CopyTo(Transform);
            Transform.LocalPosition = plain.LocalPosition;
            foreach (var child in ChildList)
            {
                child.Transform.Invalidate();
            }
        }
    }

    /// <summary>Brings the components into the state that the switches above them ask for, parents first.</summary>
    internal void RefreshActive()
    {
        bool isActive = Scene != null && !_isLeaving && _isActiveSelf && (Parent is not { } parent || parent.IsActive);
        if (isActive == IsActive)
        {
            return;
        }

        IsActive = isActive;
        for (int i = 0; i < _components.Count && IsActive == isActive; i++)
        {
            _components[i].RefreshEnabled();
        }

        if (ChildList.Count == 0)
        {
            return;
        }

        // A callback may add, move or remove children. The copy is borrowed, since lists switch their rows on and off while they roll.
        int count = ChildList.Count;
        var children = ArrayPool<Scenode>.Shared.Rent(count);
        ChildList.CopyTo(children);
        for (int i = 0; i < count; i++)
        {
            children[i].RefreshActive();
        }

        ArrayPool<Scenode>.Shared.Return(children, clearArray: true);
    }

    /// <summary>Calls what has to be called while everything still stands in its place.</summary>
    private void RemoveComponents()
    {
        _isLeaving = true;
        IsActive = false;
        for (int i = 0; i < _components.Count; i++)
        {
            _components[i].Remove();
        }

        for (int i = 0; i < ChildList.Count; i++)
        {
            ChildList[i].RemoveComponents();
        }
    }

    private void Leave()
    {
        // What was added by those last callbacks goes, too.
        for (int i = 0; i < _components.Count; i++)
        {
            _components[i].Remove();
        }

        Scene = null;
        IsGone = true;
        for (int i = 0; i < ChildList.Count; i++)
        {
            ChildList[i].Leave();
        }
    }
}
