/*
 * Serves IChartboostClient with one TestAd for pictures and one for videos. Start stores the
 * game's two callbacks; after that, loads and shows are told through the first, and HasAd asks the
 * second.
 */
using Velmora.ClientCore.Plugins;
using Velmora.Plugins.TestAds;

namespace Velmora.Plugins.Networks.Chartboost;

/// <summary>Chartboost with made-up ads.</summary>
public sealed class TestChartboost(ITestAds ads) : IChartboostClient
{
    private readonly TestAd interstitial = new(ads, AD_Type.Interstitial, Constants.Chartboost);
    private readonly TestAd video = new(ads, AD_Type.RewardVideo, Constants.Chartboost);
    /// <summary>
    /// These defaults let an ad be loaded or asked about before Start without a null check.
    /// </summary>
    private NetworkListener<ChartboostEvent> tell = static (_, _) => { };
    private Func<AD_Type, bool> mayShow = static _ => true;
    private bool isAutoCaching;

    public void Start(string appId, string appSignature, NetworkListener<ChartboostEvent> listener, Func<AD_Type, bool> shouldDisplay)
    {
        tell = listener;
        mayShow = shouldDisplay;
        tell(ChartboostEvent.Initialized);
    }

    public void SetAutoCacheAds(bool isOn) => isAutoCaching = isOn;

    public void SetMediation(string name, string version)
    {
    }

    public void Cache(AD_Type kind)
    {
        if (kind == AD_Type.RewardVideo)
        {
            video.Load(() => tell(ChartboostEvent.RewardedVideoCached), reason => tell(ChartboostEvent.RewardedVideoFailedToLoad, reason));
        }
        else
        {
            interstitial.Load(() => tell(ChartboostEvent.InterstitialCached), reason => tell(ChartboostEvent.InterstitialFailedToLoad, reason));
        }
    }

    /// <summary>
    /// The game's own check comes first: an ad that is loaded still counts as missing when the game
    /// doesn't want its kind shown.
    /// </summary>
    public bool HasAd(AD_Type kind) => mayShow(kind) && (kind == AD_Type.RewardVideo ? video : interstitial).IsLoaded;

    public void Show(AD_Type kind)
    {
        if (kind == AD_Type.RewardVideo)
        {
            video.Show(new TestAdSteps(
                () => tell(ChartboostEvent.WillDisplayVideo),
                () => tell(ChartboostEvent.RewardedVideoCompleted),
                () =>
                {
                    // The order is relied on: ChartboostPlugin ends the play on the first event
                    // and caches the next video on the second.
                    tell(ChartboostEvent.RewardedVideoClosed);
                    tell(ChartboostEvent.RewardedVideoDismissed);
                }));
        }
        else
        {
            interstitial.Show(new TestAdSteps(Closed: () =>
            {
                tell(ChartboostEvent.InterstitialClosed);
                tell(ChartboostEvent.InterstitialDismissed);
                // Only pictures are loaded again here, after both events are told. For videos the
                // plugin calls Cache itself.
                if (isAutoCaching)
                {
                    Cache(kind);
                }
            }));
        }
    }
}
