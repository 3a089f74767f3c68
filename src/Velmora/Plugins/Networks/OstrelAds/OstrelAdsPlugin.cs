/*
 * Connects the two placements of one ad client with the reports that the game listens to. After
 * Start, on a device with support, a timer polls the client and announces ads that have become
 * ready. An ad is played through PlayAds and Show, and the client's answer comes back in OnShown.
 * Both halves share the set of announced placements, which keeps one waiting ad from being
 * reported again at each check.
 */
using Velmora.ClientCore.Plugins;
using Velmora.ClientCore.Timing;
using Velmora.Plugins.Ads;
using Velmora.Plugins.Configuration;

namespace Velmora.Plugins.Networks.OstrelAds;

/// <summary>The network of the engine's maker. It doesn't tell when an ad has come, so it is asked every 30 seconds of the game.</summary>
public sealed class OstrelAdsPlugin(AdsEventDispatcher reports, IOstrelAdsClient client)
    : AdNetwork<OstrelAdsConfigInfo>(Constants.OstrelAds, "1.0", reports)
{
    public const string PLACEMENT_INTERSTITIAL = "video";
    public const string PLACEMENT_REWARDEDVIDEO = "rewardedVideo";

    /// <summary>The placements whose ad is announced, and not over yet.</summary>
    private readonly HashSet<string> announced = [];
    private float timer;

    protected override string AppId => m_ConfigInfo.AndroidAppID;

    /// <summary>There is nothing to do: the client loads by itself.</summary>
    public override List<AdsUnitDefine> PreloadAds()
    {
        AD_Type[] kinds = [AD_Type.RewardVideo, AD_Type.Interstitial];
        // These aren't noted as announced, so a later check can still report the same ads as
        // loaded.
        return [.. kinds.Where(kind => client.IsReady(GetPlacement(kind))).Select(kind => CreateUnit(kind, AppId))];
    }

    public override bool IsAdsReady(AdsUnitDefine unit) => IsOwn(unit) && client.IsReady(GetPlacement(unit.m_Type));

    public override bool PlayAds(AdsUnitDefine param)
    {
        if (!IsOwn(param) || IsAdsReady(param))
        {
            return base.PlayAds(param);
        }

        // Frees the placement, so that the next check that finds an ad there reports it again.
        announced.Remove(GetPlacement(param.m_Type));
        ReportPlayFailure(param, Constants.kErrorNotSupported, "ads not ready");
        return true;
    }

    protected override void Start()
    {
        // Without support no check is registered either, so nothing is ever announced.
        if (!client.IsSupported)
        {
            return;
        }

        if (!client.IsInitialized)
        {
            client.Initialize(AppId);
        }

        TimerManager.Instance.AddDelegate(CheckAdsReady);
    }

    protected override void Show(AdsUnitDefine unit)
    {
        // Must be set before the client is called: OnShown reads it for a skipped ad, and the
        // answer may come at once.
        m_VideoPlayProgress = AD_PlayingProgress.Playing;
        string placement = GetPlacement(unit.m_Type);
        client.Show(placement, result => OnShown(unit, placement, result));
    }

    private static string GetPlacement(AD_Type kind) => kind == AD_Type.RewardVideo ? PLACEMENT_REWARDEDVIDEO : PLACEMENT_INTERSTITIAL;

    private void CheckAdsReady(float step)
    {
        // The call that finds the limit reached does the check instead of adding its step: with a
        // limit of 30 and steps of 10, the fourth call checks.
        if (timer < Constants.GLOBAL_AD_REQUEST_CD)
        {
            timer += step;
            return;
        }

        timer = 0;
        Announce(AD_Type.RewardVideo, m_RewardWeight);
        Announce(AD_Type.Interstitial, m_InterstitialWeight);
    }

    private void Announce(AD_Type kind, int weight)
    {
        string placement = GetPlacement(kind);
        // The set comes last because Add also changes it: a placement without weight or without a
        // ready ad must not count as announced.
        if (weight > 0 && client.IsReady(placement) && announced.Add(placement))
        {
            Reports.ProcessAdsLoaded(CreateUnit(kind, AppId), null);
        }
    }

    private void OnShown(AdsUnitDefine unit, string placement, ShowResult result)
    {
        announced.Remove(placement);
        // A skipped ad is reported as over but not as watched; a finished one as both, in that
        // order.
        switch (result)
        {
            case ShowResult.Finished:
                Reports.ProcessAdsPlayFinished(unit, null);
                Reports.ProcessAdsWatched(unit);
                break;
            case ShowResult.Skipped when m_VideoPlayProgress == AD_PlayingProgress.Playing:
                Reports.ProcessAdsPlayFinished(unit, null);
                EndPlay();
                break;
            case ShowResult.Failed:
                ReportPlayFailure(unit, Constants.kErrorUnknown, "Ostrel ads play fail");
                break;
        }

        m_VideoPlayProgress = AD_PlayingProgress.Idle;
    }
}
