using Ostrel.Drawing;
using Ostrel.Sound;
using Ostrel.Timing;

#pragma warning disable VEL003 // It names all devices.
namespace Ostrel.Hosting;

/// <summary>What the game stands on: the player's desktop, or nothing at all in a test.</summary>
public interface IHost
{
    /// <summary>The real date and time.</summary>
    IWallClock WallClock { get; }

    /// <summary>When the player has started the program, by that clock.</summary>
    DateTime StartTime { get; }

    /// <summary>What the random source starts from.</summary>
    int Seed { get; }

    /// <summary>Where the player's data lies. Where the disk takes nothing, the folder may be missing.</summary>
    string DataFolder { get; }

    /// <summary>Whether that data has to survive a power cut. Otherwise nobody waits until it has reached the disk itself.</summary>
    bool IsDataLasting { get; }

    /// <summary>Where the packed content lies; read only.</summary>
    string ContentFolder { get; }

    IWindow Window { get; }

    IGraphics Graphics { get; }

    ISoundDevice Sound { get; }

    IDevice Device { get; }

    INotices Notices { get; }

    void Write(LogLevel level, string line);

    /// <summary>Has workers do what would take longer than a frame may; they can't reach the running game. Where time is moved by hand it is done at once.</summary>
    Task<T> Work<T>(Func<T> work);
}
