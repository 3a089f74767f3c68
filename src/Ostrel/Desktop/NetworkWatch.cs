/*
 * A timer looks through the network interfaces at once and then every five seconds, away from the
 * caller's thread. Its answer goes into a volatile field, so reading State never waits; before the
 * first answer it gives the enum's default.
 */
using System.Net.NetworkInformation;
using Ostrel.Hosting;

namespace Ostrel.Desktop;

/// <summary>Knows whether there is a network. The system may take its time to tell, so it is asked on the side.</summary>
internal sealed class NetworkWatch : IDisposable
{
    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(5);

    private readonly Timer _timer;
    private volatile Reachability _state;

    public NetworkWatch() => _timer = new Timer(_ => _state = Ask(), null, TimeSpan.Zero, Pause);

    public Reachability State => _state;

    public void Dispose() => _timer.Dispose();

    private static Reachability Ask()
    {
        try
        {
            var best = Reachability.NotReachable;
            foreach (var network in NetworkInterface.GetAllNetworkInterfaces())
            {
                // An interface that is up but has no gateway leads nowhere beyond itself, so it
                // doesn't count.
                if (network.OperationalStatus != OperationalStatus.Up || network.NetworkInterfaceType == NetworkInterfaceType.Loopback
                    || network.GetIPProperties().GatewayAddresses.Count == 0)
                {
                    continue;
                }

                // Anything but a mobile connection settles the answer; a mobile one is only
                // remembered, since a better one may follow.
                if (network.NetworkInterfaceType is not (NetworkInterfaceType.Wwanpp or NetworkInterfaceType.Wwanpp2))
                {
                    return Reachability.LocalNetwork;
                }

                best = Reachability.CarrierNetwork;
            }

            return best;
        }
        catch (Exception error) when (error is NetworkInformationException or IOException or PlatformNotSupportedException)
        {
            // If the system can't tell, a network is assumed.
            return Reachability.LocalNetwork;
        }
    }
}
