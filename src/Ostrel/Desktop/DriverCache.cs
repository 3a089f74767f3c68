using System.Runtime.InteropServices;
using Microsoft.Win32.SafeHandles;

namespace Ostrel.Desktop;

/// <summary>
/// Graphics drivers of Linux keep a list of what they have compiled in a file that they write to through memory. It is full of holes, and where a full
/// disk has no room for one that gets filled, the system ends the game without a word.
/// </summary>
internal static partial class DriverCache
{
    private const long RoomNeeded = 4 << 20;

    private const string List = "/mesa_shader_cache/index";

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

    /// <summary>To be called when the driver is loaded: the list gets all of its room while there is some. What stands in it stays.</summary>
    public static void FillHoles()
    {
        if (!OperatingSystem.IsLinux())
        {
            return;
        }

        try
        {
            // Only the driver knows where it lies.
            foreach (string mapped in File.ReadLines("/proc/self/maps").Where(static line => line.EndsWith(List, StringComparison.Ordinal)))
            {
                using var list = File.OpenHandle(mapped[mapped.IndexOf('/')..], access: FileAccess.ReadWrite, share: FileShare.ReadWrite);
                _ = fallocate(list, mode: 0, offset: 0, RandomAccess.GetLength(list));
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Then the driver can't write there either.
        }
    }

    [LibraryImport("libc", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int setenv(string name, string value, int overwrite);

    [LibraryImport("libc")]
    private static partial int fallocate(SafeFileHandle file, int mode, long offset, long length);
}
