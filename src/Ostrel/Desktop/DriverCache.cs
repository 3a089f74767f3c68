using System.Runtime.InteropServices;

namespace Ostrel.Desktop;

/// <summary>
/// Graphics drivers of Linux keep what they have compiled in a file that they write to through memory. Where a full disk has no room for that,
/// the system ends the game without a word.
/// </summary>
internal static partial class DriverCache
{
    private const long RoomNeeded = 4 << 20;

    /// <summary>To be called before the driver is loaded.</summary>
    public static void DoWithoutOnFullDisk()
    {
        if (!OperatingSystem.IsLinux())
        {
            return;
        }

        string folder = Environment.GetEnvironmentVariable("XDG_CACHE_HOME") is { Length: > 0 } own
            ? own
            : Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        try
        {
            if (new DriveInfo(folder).AvailableFreeSpace < RoomNeeded)
            {
                // .NET would keep it to itself.
                _ = setenv("MESA_SHADER_CACHE_DISABLE", "true", 1);
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or ArgumentException)
        {
            // Without such a folder there is no such file.
        }
    }

    [LibraryImport("libc", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int setenv(string name, string value, int overwrite);
}
