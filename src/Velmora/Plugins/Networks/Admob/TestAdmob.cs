/*
 * Serves IAdmobClient from ITestAds: GetAd wraps a new TestAd of the given kind, and the wrapper
 * turns its callbacks into AdmobEvent values for the listener that came with it.
 */
using Velmora.ClientCore.Plugins;
using Velmora.Plugins.TestAds;

namespace Velmora.Plugins.Networks.Admob;

/// <summary>Google Mobile Ads with made-up ads.</summary>
public sealed class TestAdmob(ITestAds ads) : IAdmobClient
{
    public void Initialize(string appId)
    {
    }

    public IAdmobAd GetAd(AD_Type kind, string unitId, NetworkListener<AdmobEvent> listener) =>
        new Ad(new TestAd(ads, kind, Constants.Admob), listener);

    private sealed class Ad(TestAd ad, NetworkListener<AdmobEvent> tell) : IAdmobAd
    {
        public bool IsLoaded => ad.IsLoaded;

        public void Load() => ad.Load(() => tell(AdmobEvent.Loaded), reason => tell(AdmobEvent.FailedToLoad, reason));

        /// <summary>
        /// The steps go by position: shown, rewarded, closed. Swapping two would tell the listener
        /// the wrong event.
        /// </summary>
        public void Show() => ad.Show(new TestAdSteps(
            () => tell(AdmobEvent.Opening), () => tell(AdmobEvent.Rewarded), () => tell(AdmobEvent.Closed)));

        public void Destroy() => ad.Dispose();
    }
}
