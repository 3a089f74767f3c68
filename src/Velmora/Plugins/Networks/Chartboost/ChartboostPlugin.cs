/*
 * Drives Chartboost through one callback, OnEvent, which Start hands to the client together with
 * IsReady. The set of cached kinds follows the events, and an ad counts as ready when the set, the
 * configuration and the client agree. A failed load goes to the queue for another try, while the
 * next video is asked for when the last one is dismissed.
 */
using Velmora.ClientCore.Plugins;
using Velmora.ClientCore.Utilities;
using Velmora.Plugins.Configuration;

namespace Velmora.Plugins.Networks.Chartboost;

/// <summary>Chartboost. Its client sees to the next picture by itself, and the game to the next video.</summary>
public sealed class ChartboostPlugin(AdsEventDispatcher reports, IChartboostClient client)
    : AdNetwork<ChartboostConfigInfo>(Constants.Chartboost, "1.0", reports)
{
    /// <summary>
    /// A kind enters when its ad is cached and leaves when a load fails. A video also leaves on
    /// dismissal, but a picture stays after closing, so IsAdsReady asks the client as well.
    /// </summary>
    private readonly HashSet<AD_Type> cached = [];
    private readonly LoadQueue failed = new(Constants.GLOBAL_AD_REQUEST_CD);

    /// <summary>The video that was announced last; a new one takes its place after each ad that was asked for.</summary>
    private AdsUnitDefine? m_AdsDefine;

    protected override string AppId => m_ConfigInfo.AndroidAppID;

    public override List<AdsUnitDefine> PreloadAds()
    {
        CacheInterstitial();
        CacheVideo();
        return [];
    }

    public override bool IsAdsReady(AdsUnitDefine unit) => IsReady(unit.m_Type) && client.HasAd(unit.m_Type);

    public override bool PlayAds(AdsUnitDefine param)
    {
        // The parentheses matter: without them "not" would cover only the first kind, and videos
        // would be turned down too.
        if (param.m_Type is not (AD_Type.Interstitial or AD_Type.RewardVideo))
        {
            return false;
        }

        // Must come before the show, so that the next cached video gets a new unit. Two cached
        // events with no play between them share one unit.
        m_AdsDefine = null;
        return base.PlayAds(param);
    }

    protected override void Start()
    {
        // OnEvent may be called before Start returns, as TestChartboost does with Initialized.
        client.Start(AppId, m_ConfigInfo.AndroidAppSecret, OnEvent, IsReady);
        client.SetAutoCacheAds(true);
        client.SetMediation("AdMob", "1.0");
    }

    protected override void Show(AdsUnitDefine unit) => client.Show(unit.m_Type);

    /// <summary>
    /// The switch binds tighter than the "and", so both sides must hold. Only two kinds are ever
    /// put into cached, so the default arm means videos.
    /// </summary>
    private bool IsReady(AD_Type kind) => cached.Contains(kind) && kind switch
    {
        AD_Type.Interstitial => m_ConfigInfo.supportInterstitial,
        _ => m_ConfigInfo.supportRewardVideo,
    };

    private void CacheInterstitial() => client.Cache(AD_Type.Interstitial);

    private void CacheVideo() => client.Cache(AD_Type.RewardVideo);

    private void OnEvent(ChartboostEvent what, string detail)
    {
        DebugUtil.Log($"Chartboost: {what} {detail}");
        switch (what)
        {
            case ChartboostEvent.InterstitialCached:
                cached.Add(AD_Type.Interstitial);
                Reports.ProcessAdsLoaded(CreateUnit(AD_Type.Interstitial), null);
                break;
            case ChartboostEvent.InterstitialFailedToLoad:
                cached.Remove(AD_Type.Interstitial);
                failed.Add(CacheInterstitial);
                break;
            case ChartboostEvent.InterstitialClosed:
                Reports.ProcessAdsPlayFinished(CreateUnit(AD_Type.Interstitial), null);
                break;
            case ChartboostEvent.RewardedVideoCached:
                cached.Add(AD_Type.RewardVideo);
                Reports.ProcessAdsLoaded(m_AdsDefine ??= CreateUnit(AD_Type.RewardVideo, AppId), null);
                break;
            case ChartboostEvent.RewardedVideoFailedToLoad:
                cached.Remove(AD_Type.RewardVideo);
                failed.Add(CacheVideo);
                break;
            case ChartboostEvent.RewardedVideoCompleted:
                ReportReward(CreateUnit(AD_Type.RewardVideo, AppId));
                break;
            case ChartboostEvent.RewardedVideoClosed:
                EndPlay();
                break;
            // Dismissal follows the close, so EndPlay has run before the next video is asked for.
            case ChartboostEvent.RewardedVideoDismissed:
                cached.Remove(AD_Type.RewardVideo);
                CacheVideo();
                break;
        }
    }
}
