using System.ComponentModel;
using System.Diagnostics;
using Ostrel.Hosting;

namespace Ostrel.Desktop;

/// <summary>Hands web pages and folders to the program that the player uses for them.</summary>
internal static class Addresses
{
    /// <summary>Whether it could be opened. Nothing else than web pages and folders ever is: the system might run it.</summary>
    public static bool TryOpen(string address)
    {
        if (TryFind(address) is not { } target)
        {
            Log.Warning($"'{address}' is neither a web page nor a folder, so it isn't opened.");
            return false;
        }

        try
        {
            using var program = Process.Start(new ProcessStartInfo(target) { UseShellExecute = true });
            return true;
        }
        catch (Exception error) when (error is Win32Exception or InvalidOperationException)
        {
            Log.Warning($"'{address}' can't be opened: {error.Message}");
            return false;
        }
    }

    private static string? TryFind(string address)
    {
        if (Path.IsPathFullyQualified(address) && Directory.Exists(address))
        {
            return Path.GetFullPath(address);
        }

        return Uri.TryCreate(address, UriKind.Absolute, out var link) && (link.Scheme == Uri.UriSchemeHttps || link.Scheme == Uri.UriSchemeHttp)
            ? link.AbsoluteUri
            : null;
    }
}
