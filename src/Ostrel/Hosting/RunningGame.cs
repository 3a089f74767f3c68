using System.Runtime.CompilerServices;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.Timing;

#pragma warning disable VEL003 // It joins everything.
namespace Ostrel.Hosting;

/// <summary>
/// The game that runs on this thread. All state that outlives a call hangs on it, so a new one starts clean
/// and several run side by side, one a thread.
/// </summary>
public sealed class RunningGame : IDisposable
{
    /// <summary>A frame never counts for more, however long the last one took.</summary>
    public const double LongestFrame = .05;

    /// <summary>No frame takes that long: the computer has slept.</summary>
    private const double Sleep = 10;

    [ThreadStatic]
    private static RunningGame? _current;

    private readonly List<IFrameModule> _modules = [];
    private readonly PostedWork _posted = new();

    /// <summary>The boxes of all slots, by their numbers.</summary>
    private object?[] _values = new object?[128];

    private bool _isToldAway;

    public RunningGame(IHost host)
    {
        if (_current != null)
        {
            throw new InvalidOperationException("A game runs on this thread already; dispose it first.");
        }

        _current = this;
        _posted.Install();
        Host = host;
        Random = new Random(host.Seed);
        Time = new GameTime(host.WallClock);
        Scenes = new SceneTree();
        Routines = new RoutineRunner();
    }

    public static RunningGame Current =>
        _current ?? throw new InvalidOperationException("No game runs on this thread.");

    /// <summary>Whether a game runs on this thread; tools that only read content have none.</summary>
    public static bool IsRunning => _current != null;

    public IHost Host { get; }

    /// <summary>Whether this is the last frame, or the game goes already; the host's loop looks at it after each frame.</summary>
    public bool IsEnding { get; private set; }

    internal GameTime Time { get; }

    internal Random Random { get; set; }

    internal SceneTree Scenes { get; }

    internal RoutineRunner Routines { get; }

    /// <summary>Ends the game after this frame.</summary>
    public void End() => IsEnding = true;

    /// <summary>Whether the player has left the game for a while; then no frames run, but for those of <see cref="TryWorkOn"/>.</summary>
    public bool IsAway { get; private set; }

    /// <summary>
    /// Whether a screen covers the game that is none of its own but drawn by it, such as a made-up ad. For the game the player is away: its time stands
    /// still, and so do its sounds. Frames run for that screen, which moves by unscaled time.
    /// </summary>
    public bool IsCovered { get; private set; }

    /// <summary>Called by the host's loop when the player leaves and comes back.</summary>
    public void SetAway(bool isAway)
    {
        IsAway = isAway;
        TellAway();
    }

    /// <summary>Called when the player closes the window.</summary>
    public void Leave()
    {
        SetAway(true);
        if (IsCovered)
        {
            // Those who save have heard of it when the other screen came, and there the player may have earned something since.
            Scenes.TellAway(true);
        }
    }

    /// <summary>
    /// Called by the host's loop again and again while the player is away or has closed the window: runs a frame in which no time passes, if anybody
    /// still has something to bring to an end.
    /// </summary>
    /// <returns>Whether that was so.</returns>
    public bool TryWorkOn()
    {
        if (!Scenes.FindAll<ILastWork>().Exists(static work => work.IsGoingOn))
        {
            return false;
        }

        Frame(0);
        return true;
    }

    /// <summary>Called by the screen that covers the game when it comes and goes.</summary>
    public void SetCovered(bool isCovered)
    {
        IsCovered = Time.IsStill = isCovered;
        TellAway();
    }

    /// <summary>
    /// Has something done on the game's thread, at the start of the next frame; any thread may call it. An <c>await</c> on the game's thread
    /// goes on in the same way. While the player is away all that may wait for the return, since the game was saved when he left:
    /// what must go on meanwhile stays off this thread. When the game ends, what still waits is forgotten.
    /// </summary>
    public void Post(Action work) => _posted.Post(static work => ((Action)work!)(), work);

    /// <summary>Adds a part of the engine that works once a frame, such as input or tweens. They run in the order of <see cref="IFrameModule.Order"/>.</summary>
    public void AddModule(IFrameModule module)
    {
        int index = _modules.FindIndex(other => other.Order > module.Order);
        _modules.Insert(index < 0 ? _modules.Count : index, module);
    }

    /// <summary>
    /// One frame: what was posted, input and other early modules, first runs, fixed steps, every frame, routines, late
    /// modules such as tweens, first runs of what has come meanwhile, after all updates, end-of-frame
    /// waits; then what was destroyed goes, and at last all that changed is heard.
    /// </summary>
    public void Frame(double seconds)
    {
        SceneLoader.Advance();
        double step = Math.Clamp(seconds, 0, LongestFrame);
        Time.Advance(step, seconds < Sleep ? Math.Max(seconds, 0) : step);
        if (!IsCovered || IsAway)
        {
            _posted.Run();
        }

        RunModules(isLate: false);
        Scenes.RunStarts();
        while (Time.TakeFixedStep())
        {
            Scenes.RunFixedSteps();
        }

        Scenes.RunUpdates();
        Routines.Resume();
        RunModules(isLate: true);
        Scenes.RunStarts();
        Scenes.RunLateUpdates();
        Routines.EndFrame();
        Scenes.RemoveDestroyed();
        Host.Sound.EndFrame(Time.UnscaledStep);
    }

    public void Dispose()
    {
        if (_current != this)
        {
            return;
        }

        End();
        Scenes.Clear();
        foreach (var module in _modules)
        {
            (module as IDisposable)?.Dispose();
        }

        _posted.End();
        _current = null;
    }

    /// <summary>The value of a slot, if it has one already.</summary>
    internal StrongBox<T>? FindValue<T>(int slot) =>
        (uint)slot < (uint)_values.Length ? Unsafe.As<StrongBox<T>?>(_values[slot]) : null;

    internal StrongBox<T> AddValue<T>(int slot, T value)
    {
        if (slot >= _values.Length)
        {
            Array.Resize(ref _values, slot * 2);
        }

        var box = new StrongBox<T>(value);
        _values[slot] = box;
        return box;
    }

    private void TellAway()
    {
        if (_isToldAway != (IsAway || IsCovered))
        {
            _isToldAway = !_isToldAway;
            Scenes.TellAway(_isToldAway);
            Host.Sound.SetAway(_isToldAway);
        }
    }

    private void RunModules(bool isLate)
    {
        for (int i = 0; i < _modules.Count; i++)
        {
            if (_modules[i].Order >= 0 != isLate)
            {
                continue;
            }

            try
            {
                _modules[i].Frame();
            }
            catch (Exception error)
            {
                Log.Error($"{_modules[i].GetType().Name}: {error}");
            }
        }
    }
}
