using Ostrel.Drawing;
using Ostrel.Hosting;
using Ostrel.Timing;

namespace Ostrel.Windowless;

/// <summary>
/// Runs the game without a window or any device, for tests, tools and the autopilot: time moves by hand,
/// the player's data lies in a folder that goes with the host.
/// </summary>
public sealed class WindowlessHost : IHost, IDisposable
{
    public WindowlessHost(string contentFolder = "", int seed = 1)
    {
        ContentFolder = contentFolder;
        Seed = seed;
        DataFolder = Directory.CreateTempSubdirectory("ostrel-").FullName;
    }

    public ManualClock Clock { get; } = new();

    public ScriptedWindow Window { get; } = new();

    public PlainDevice Device { get; } = new();

    public int Seed { get; }

    public string DataFolder { get; }

    public string ContentFolder { get; }

    /// <summary>What was logged, with its level in front.</summary>
    public List<string> Lines { get; } = [];

    /// <summary>The logged errors; most tests expect none.</summary>
    public IEnumerable<string> Errors => Lines.Where(line => line.StartsWith(nameof(LogLevel.Error), StringComparison.Ordinal));

    IWallClock IHost.WallClock => Clock;

    IWindow IHost.Window => Window;

    IGraphics IHost.Graphics { get; } = new NoGraphics();

    IDevice IHost.Device => Device;

    public void Write(LogLevel level, string line) => Lines.Add($"{level}: {line}");

    public void Dispose() => Directory.Delete(DataFolder, recursive: true);
}
