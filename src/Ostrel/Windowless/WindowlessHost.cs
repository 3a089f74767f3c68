using Ostrel.Drawing;
using Ostrel.Hosting;
using Ostrel.Sound;
using Ostrel.Timing;

namespace Ostrel.Windowless;

/// <summary>
/// Runs the game without a window or any device, for tests, tools and the autopilot: time moves by hand,
/// the player's data lies in a folder that goes with the host.
/// </summary>
public sealed class WindowlessHost : IHost, IDisposable
{
    private readonly ISoundDevice _sound;

    /// <param name="contentFolder">Where the packed content lies, for games that load some.</param>
    /// <param name="seed">What the random source starts from.</param>
    /// <param name="graphics">Draws for those who want pictures; normally nobody does.</param>
    /// <param name="sound">Plays for those who want to listen, in place of <see cref="Sound"/>.</param>
    public WindowlessHost(string contentFolder = "", int seed = 1, IGraphics? graphics = null, ISoundDevice? sound = null)
    {
        _sound = sound ?? Sound;
        Graphics = graphics ?? new NoGraphics();
        ContentFolder = contentFolder;
        Seed = seed;
        StartTime = Clock.UtcNow;
        DataFolder = Directory.CreateTempSubdirectory("ostrel-").FullName;
    }

    public ManualClock Clock { get; } = new();

    public ScriptedWindow Window { get; } = new();

    public PlainDevice Device { get; } = new();

    public PlainNotices Notices { get; } = new();

    public IGraphics Graphics { get; }

    public SilentDevice Sound { get; } = new();

    public DateTime StartTime { get; }

    public int Seed { get; }

    public string DataFolder { get; }

    public bool IsDataLasting => false;

    public string ContentFolder { get; }

    /// <summary>What was logged, with its level in front.</summary>
    public List<string> Lines { get; } = [];

    /// <summary>The logged errors; most tests expect none.</summary>
    public IEnumerable<string> Errors => Lines.Where(line => line.StartsWith(nameof(LogLevel.Error), StringComparison.Ordinal));

    IWallClock IHost.WallClock => Clock;

    IWindow IHost.Window => Window;

    IDevice IHost.Device => Device;

    INotices IHost.Notices => Notices;

    ISoundDevice IHost.Sound => _sound;

    /// <summary>Whether long work goes to other threads as on a player's computer. Then nobody knows in which frame it ends.</summary>
    public bool HasWorkers { get; set; }

    public void Write(LogLevel level, string line) => Lines.Add($"{level}: {line}");

    public Task<T> Work<T>(Func<T> work)
    {
        var task = new Task<T>(work);
        if (HasWorkers)
        {
            task.Start(TaskScheduler.Default);
        }
        else
        {
            task.RunSynchronously(TaskScheduler.Default);
        }

        return task;
    }

    public void Dispose() => Directory.Delete(DataFolder, recursive: true);
}
