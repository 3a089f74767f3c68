/*
 * Plays the network's part with a single TestAd, whose steps it translates into AdColonyEvent
 * values for the listener given to Configure. The zone doesn't choose the ad; it only comes back
 * as the detail of a failed request.
 */
using Ostrel.Hosting;
using Velmora.ClientCore.Plugins;
using Velmora.Plugins.TestAds;

namespace Velmora.Plugins.Networks.AdColony;

/// <summary>AdColony with made-up ads.</summary>
public sealed class TestAdColony(ITestAds ads) : IAdColonyClient
{
    private readonly TestAd ad = new(ads, AD_Type.Interstitial, Constants.AdColony);
    /// <summary>
    /// Does nothing until Configure sets the listener, so it can be called without a null check.
    /// </summary>
    private NetworkListener<AdColonyEvent> tell = static (_, _) => { };

    public void Configure(string appId, string zoneId, IReadOnlyDictionary<string, string> options, NetworkListener<AdColonyEvent> listener)
    {
        tell = listener;
        // Posted rather than called directly, so that the answer comes later, as from a real
        // network.
        RunningGame.Current.Post(() => tell(AdColonyEvent.ConfigureCompleted));
    }

    public void RequestInterstitialAd(string zoneId, bool hasPrePopup, bool hasPostPopup) =>
        ad.Load(() => tell(AdColonyEvent.RequestCompleted), _ => tell(AdColonyEvent.RequestFailed, zoneId));

    public void ShowAd() => ad.Show(new TestAdSteps(Shown: () => tell(AdColonyEvent.Opened), Closed: () => tell(AdColonyEvent.Closed)));
}
