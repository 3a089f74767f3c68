using Ostrel.Hosting;
using Ostrel.Timing;
using Velmora.ClientCore.Machine;

namespace Velmora.Net.Calls;

/// <summary>
/// Whether the server can be reached. One inside the game always can, with or without a network. Another one counts as there until it doesn't
/// answer; then it is asked again and again, quietly.
/// </summary>
internal sealed class NetworkState(ServerLine? line, bool isOwn)
{
    private const double ProbePause = 5;

    // Asked at once, so that who clicks on "Play" need not wait for a server that is gone.
    private Task<bool>? probe = isOwn ? null : line?.Probe();
    private double nextProbe;
    private bool isThere = line != null;

    /// <summary>False until it has answered once, or failed to.</summary>
    public bool IsKnown { get; private set; } = isOwn || line == null;

    public NetworkStatus Status =>
        !isThere ? NetworkStatus.NoNetwork
        : !isOwn && RunningGame.Current.Host.Device.Reachability == Reachability.CarrierNetwork ? NetworkStatus.Cellular
        : NetworkStatus.Wifi;

    /// <summary>Whether the server is being asked just now.</summary>
    public bool IsAsking => probe != null;

    /// <summary>Finds out anew; one inside the game needs no question.</summary>
    public void Ask() => probe ??= isOwn ? null : line?.Probe();

    /// <summary>Called with the end of each call. A single one may fail for other reasons, so the server is asked before it counts as gone.</summary>
    public void Note(bool hasAnswered)
    {
        if (hasAnswered)
        {
            isThere = IsKnown = true;
        }
        else
        {
            Ask();
        }
    }

    /// <summary>Called every frame.</summary>
    public void Watch()
    {
        if (probe is { IsCompleted: true })
        {
            isThere = probe.Result;
            IsKnown = true;
            probe = null;
            nextProbe = Clock.RealNow + ProbePause;
        }
        else if (!isThere && Clock.RealNow >= nextProbe)
        {
            Ask();
        }
    }
}
