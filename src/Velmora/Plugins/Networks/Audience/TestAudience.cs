/*
 * Serves IAudienceClient from ITestAds. Each ad wraps a new TestAd and passes its callbacks on as
 * AudienceEvent values, through the placement's listener, to AudiencePlugin.
 */
using Velmora.ClientCore.Plugins;
using Velmora.Plugins.TestAds;

namespace Velmora.Plugins.Networks.Audience;

/// <summary>Audience Network with made-up ads.</summary>
public sealed class TestAudience(ITestAds ads) : IAudienceClient
{
    /// <summary>
    /// The kind is captured here because the listener knows only its placement and must be told the
    /// kind.
    /// </summary>
    public IAudienceAd CreateAd(AD_Type kind, string placement, AudienceListener listener) =>
        new Ad(new TestAd(ads, kind, Constants.Audience), (what, error) => listener.Tell(kind, what, error));

    private sealed class Ad(TestAd ad, NetworkListener<AudienceEvent> tell) : IAudienceAd
    {
        public void Load() => ad.Load(() => tell(AudienceEvent.Loaded), error => tell(AudienceEvent.LoadFailWithError, error));

        public void Show() => ad.Show(new TestAdSteps(Shown: () => tell(AudienceEvent.Impression), Closed: () => tell(AudienceEvent.Closed)));

        public void Dispose() => ad.Dispose();
    }
}
