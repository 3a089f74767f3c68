using System.Security.Cryptography;
using System.Text;
using Microsoft.Win32;
using Ostrel.Hosting;

namespace Ostrel.Desktop;

/// <summary>
/// Tells the players of all machines apart without giving away any number of theirs. Each has a data folder of his own, and who loses it is
/// known again by its place.
/// </summary>
internal static class MachineId
{
    public static string Get(string dataFolder)
    {
        string id = TryRead() ?? GetOwn(dataFolder), place = Path.TrimEndingDirectorySeparator(Path.GetFullPath(dataFolder));
        return Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes($"Ostrel {id} {place}")).AsSpan(0, 16));
    }

    private static string? TryRead()
    {
        try
        {
            string? id = OperatingSystem.IsWindows()
                ? Registry.GetValue(@"HKEY_LOCAL_MACHINE\SOFTWARE\Microsoft\Cryptography", "MachineGuid", null) as string
                : File.Exists("/etc/machine-id") ? File.ReadAllText("/etc/machine-id").Trim() : null;
            return string.IsNullOrEmpty(id) ? null : id;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or System.Security.SecurityException)
        {
            return null;
        }
    }

    /// <summary>Made once and kept, where the system has none.</summary>
    private static string GetOwn(string dataFolder)
    {
        string file = Path.Combine(dataFolder, "machine-id");
        string id = Guid.NewGuid().ToString("N");
        try
        {
            if (!File.Exists(file))
            {
                File.WriteAllText(file, id);
            }

            return File.ReadAllText(file);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"This machine can't be recognised next time: {error.Message}");
            return id;
        }
    }
}
