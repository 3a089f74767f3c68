using Ostrel.Hosting;
using Ostrel.Routines;

#pragma warning disable VEL003 // Routines belong to components, which start them.
namespace Ostrel.Scenes;

/// <summary>
/// The base of scene components. The callbacks come in this order:
/// <see cref="OnCreate"/>: at once, inside "instantiate" or "add", if the object is active; else when it becomes active for the first time.
/// <see cref="OnEnable"/>: each time it begins to take part.
/// <see cref="OnStart"/>: once, before its first frame, never inside the call that created it.
/// <see cref="IEveryFrame"/> and <see cref="IFixedStep"/>, then <see cref="IAfterUpdates"/> when all others are done.
/// <see cref="OnDisable"/>: each time it ceases to take part.
/// <see cref="OnDestroy"/>: once, when it really goes at the end of the frame; only if it was created.
/// </summary>
public abstract class StageletBehaviour : SceneObject
{
    private bool _isSwitchedOn = true;
    private bool _isDestroyed;

    /// <summary>The object that it belongs to. It goes no earlier than its components.</summary>
    [Living]
    public Scenode Node { get; private set; } = null!;

    public Transform Transform => Node.Transform;

    public RectTransform Rect => Node.Rect;

    /// <summary>Its own switch. Whether it takes part also depends on its object: see <see cref="IsEnabled"/>.</summary>
    public bool IsSwitchedOn
    {
        get => _isSwitchedOn;
        set
        {
            if (_isSwitchedOn != value)
            {
                _isSwitchedOn = value;
                RefreshEnabled();
            }
        }
    }

    /// <summary>Whether it takes part in the game now.</summary>
    public bool IsEnabled { get; private set; }

    internal bool IsCreated { get; private set; }

    internal bool IsStarted { get; private set; }

    /// <summary>Whether its last callbacks have begun: from then on nothing starts on it.</summary>
    internal bool IsLeaving { get; private set; }

    /// <summary>How many routines run on it; saves a search when there are none.</summary>
    internal int RoutineCount { get; set; }

    /// <summary>Starts a routine, which runs at once up to its first wait. It ends with this component, or when the object is deactivated.</summary>
    public Routine StartRoutine(IEnumerator<Wait> steps) => RunningGame.Current.Routines.Start(this, steps);

    public void StopAllRoutines()
    {
        if (RoutineCount > 0)
        {
            RunningGame.Current.Routines.StopAll(this);
        }
    }

    public override void Destroy()
    {
        if (!_isDestroyed && !Node.IsDormant)
        {
            _isDestroyed = true;
            RunningGame.Current.Scenes.DestroyLater(this);
        }
    }

    public override string ToString() => IsGone ? $"{GetType().Name} (gone)" : $"{Node.Path} ({GetType().Name})";

    internal void Attach(Scenode node)
    {
        Node = node;
        if (!node.IsDormant)
        {
            EnterScene();
            RefreshEnabled();
        }
    }

    internal void EnterScene()
    {
        if (!Node.IsDormant)
        {
            Run(static component => component.OnEnterScene(), nameof(OnEnterScene));
        }
    }

    internal void RefreshEnabled()
    {
        if (IsLeaving)
        {
            return;
        }

        if (!Node.IsActive)
        {
            StopAllRoutines();
        }
        else if (!IsCreated)
        {
            IsCreated = true;
            Run(static component => component.OnCreate(), nameof(OnCreate));
        }

        // Either may have changed everything.
        bool isEnabled = _isSwitchedOn && Node.IsActive && !IsLeaving;
        if (isEnabled == IsEnabled)
        {
            return;
        }

        IsEnabled = isEnabled;
        if (!isEnabled)
        {
            Run(static component => component.OnDisable(), nameof(OnDisable));
            return;
        }

        if (!IsStarted)
        {
            RunningGame.Current.Scenes.StartLater(this);
        }

        Run(static component => component.OnEnable(), nameof(OnEnable));
    }

    internal void Start()
    {
        if (IsEnabled && !IsStarted)
        {
            IsStarted = true;
            RunningGame.Current.Scenes.Register(this);
            Run(static component => component.OnStart(), nameof(OnStart));
        }
    }

    internal void Remove()
    {
        if (IsLeaving)
        {
            return;
        }

        IsLeaving = true;
        StopAllRoutines();
        if (IsEnabled)
        {
            IsEnabled = false;
            Run(static component => component.OnDisable(), nameof(OnDisable));
        }

        if (IsCreated)
        {
            Run(static component => component.OnDestroy(), nameof(OnDestroy));
        }

        IsGone = true;
    }

    /// <summary>Called when it becomes part of a living scene, even on an inactive object; templates never get it.</summary>
    protected virtual void OnEnterScene()
    {
    }

    protected virtual void OnCreate()
    {
    }

    protected virtual void OnEnable()
    {
    }

    protected virtual void OnStart()
    {
    }

    protected virtual void OnDisable()
    {
    }

    protected virtual void OnDestroy()
    {
    }

    /// <summary>A mistake in one callback ends only that callback.</summary>
    private void Run(Action<StageletBehaviour> callback, string name)
    {
        try
        {
            callback(this);
        }
        catch (Exception error)
        {
            Log.Error($"{this}, {name}: {error}");
        }
    }
}
