using System.Net;
using System.Net.Sockets;
using System.Text;
using Ostrel.Hosting;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Settings;
using Velmora.Protocol;

namespace Velmora.Net.Calls;

/// <summary>Where the game server is: at the address of the settings, else inside the game.</summary>
/// <param name="Host">Comes before the path of each call.</param>
/// <param name="Secret">The key of all bodies.</param>
/// <param name="Own">The server inside the game; null for one behind a network.</param>
internal sealed record ServerPlace(string Host, string Secret, HttpMessageHandler? Own)
{
    public byte[] Key { get; } = Encoding.UTF8.GetBytes(Secret);

    /// <summary>Null when there is no server; why, the log tells.</summary>
    public static ServerPlace? TryFind()
    {
        var settings = ConfigurationController.Instance;
        if (string.IsNullOrEmpty(settings.APIServerURL))
        {
            // Nobody else hears what the two say to each other.
            return SdkContext.Current.OwnServer is { } own ? new ServerPlace("http://server.inside", DevelopmentSecret.Value, own) : null;
        }

        if (!Uri.TryCreate(settings.APIServerURL, UriKind.Absolute, out var address) || string.IsNullOrEmpty(settings.APIServerSecret))
        {
            Log.Error($"The settings name no server that can be used: '{settings.APIServerURL}' needs an address such as https://… and a secret.");
            return null;
        }

        if (settings.version == VersionStatus.RELEASE && address.Scheme != Uri.UriSchemeHttps && !IsNear(address))
        {
            Log.Error($"{address} is not used: on the way through the internet anybody could read the players' tokens. It needs https.");
            return null;
        }

        return new ServerPlace(settings.APIServerURL, settings.APIServerSecret, Own: null);
    }

    /// <summary>Whether it is this machine, or one of a private network.</summary>
    private static bool IsNear(Uri address)
    {
        if (address.IsLoopback || !IPAddress.TryParse(address.DnsSafeHost, out var number))
        {
            return address.IsLoopback;
        }

        byte[] parts = number.GetAddressBytes();
        return number.AddressFamily == AddressFamily.InterNetworkV6
            ? number.IsIPv6LinkLocal || number.IsIPv6UniqueLocal
            : (parts[0], parts[1]) is (10, _) or (172, >= 16 and < 32) or (192, 168) or (169, 254);
    }
}
