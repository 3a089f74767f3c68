/*
 * Plays the ad client with one made-up ad for each placement, loaded from Initialize on and again
 * after each showing.
 */
using Velmora.ClientCore.Plugins;
using Velmora.Plugins.TestAds;

namespace Velmora.Plugins.Networks.OstrelAds;

/// <summary>The network of the engine's maker with made-up ads.</summary>
public sealed class TestOstrelAds(ITestAds ads) : IOstrelAdsClient
{
    private readonly Dictionary<string, TestAd> places = new()
    {
        [OstrelAdsPlugin.PLACEMENT_INTERSTITIAL] = new(ads, AD_Type.Interstitial, Constants.OstrelAds),
        [OstrelAdsPlugin.PLACEMENT_REWARDEDVIDEO] = new(ads, AD_Type.RewardVideo, Constants.OstrelAds),
    };

    public bool IsSupported => true;

    public bool IsInitialized { get; private set; }

    public void Initialize(string gameId)
    {
        IsInitialized = true;
        foreach (var ad in places.Values)
        {
            ad.KeepLoaded();
        }
    }

    /// <summary>
    /// Knows the two placements above; another name throws.
    /// </summary>
    public bool IsReady(string placement) => places[placement].IsLoaded;

    public void Show(string placement, Action<ShowResult> over)
    {
        // A rewarded video counts as skipped until the Rewarded step has come; an interstitial has
        // no such step to wait for, so closing it is enough to finish it.
        var result = placement == OstrelAdsPlugin.PLACEMENT_REWARDEDVIDEO ? ShowResult.Skipped : ShowResult.Finished;
        places[placement].Show(new TestAdSteps(
            Rewarded: () => result = ShowResult.Finished, Closed: () => End(result), Failed: _ => End(ShowResult.Failed)));

        void End(ShowResult result)
        {
            // The caller hears the result first, while this ad still counts as not loaded; it can
            // thus forget the old ad before the next one is there.
            over(result);
            places[placement].KeepLoaded();
        }
    }
}
