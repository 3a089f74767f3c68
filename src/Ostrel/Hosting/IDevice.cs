using Ostrel.Text;

#pragma warning disable VEL003 // The machine has fonts of its own.
namespace Ostrel.Hosting;

/// <summary>Facts about the machine that the game runs on.</summary>
public interface IDevice
{
    /// <summary>The same at each start on this machine, and no serial number of it.</summary>
    string UniqueId { get; }

    /// <summary>For what only the player may read. The same at each start, and another one for each player and machine.</summary>
    byte[] Key { get; }

    string Model { get; }

    string OperatingSystem { get; }

    string Processor { get; }

    int MemoryInMegabytes { get; }

    /// <summary>The English name of the system's language, such as "English" or "ChineseSimplified".</summary>
    string Language { get; }

    /// <summary>The screen on which the window is.</summary>
    ScreenMode Screen { get; }

    Reachability Reachability { get; }

    /// <summary>The machine's own fonts, the best ones first, for characters that the game's fonts lack. Workers open them.</summary>
    Task<IReadOnlyList<FontFace>> Fonts { get; }
}
