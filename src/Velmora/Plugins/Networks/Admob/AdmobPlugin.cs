/*
 * Keeps one client ad for each place, created in PreloadAds, and lets the events of these ads
 * drive what is loaded next. OnEvent reports each outcome, moves m_Interstitial_Idx and calls
 * LoadNext after a failure or a closing. A unit in ads counts as supported, and its events are
 * heard; ClearItem ends both. Pictures are also in interstitials, so the two collections must
 * change together.
 */
using Velmora.ClientCore.Plugins;
using Velmora.ClientCore.Utilities;
using Velmora.Plugins.Ads;
using Velmora.Plugins.Configuration;

namespace Velmora.Plugins.Networks.Admob;

/// <summary>
/// Google Mobile Ads. It has one video, and one picture at a time. The places for pictures are asked in their order; when none has any, the last one is
/// asked again and again.
/// </summary>
public sealed class AdmobPlugin(AdsEventDispatcher reports, IAdmobClient client)
    : AdNetwork<AdmobConfigInfo>(Constants.Admob, "1.1", reports)
{
    private readonly Dictionary<AdsUnitDefine, IAdmobAd> ads = [];
    /// <summary>
    /// In the order of the configured placements, which is the order in which they are tried.
    /// </summary>
    private readonly List<AdsUnitDefine> interstitials = [];
    private readonly LoadQueue unitsNeedToCache = new(0);
    /// <summary>
    /// The place in interstitials that LoadNext takes for a picture. It goes back to 0 when one has
    /// loaded or a place is given up.
    /// </summary>
    private int m_Interstitial_Idx;

    protected override string AppId => m_ConfigInfo.AndroidAppID;

    public override List<AdsUnitDefine> PreloadAds()
    {
        // A weight of 0 creates no places, so such ads are later refused as not supported.
        foreach (string place in m_InterstitialWeight > 0 ? m_ConfigInfo.AndroidInterstitialPlacements : [])
        {
            // An empty placement falls back on the general interstitial id.
            interstitials.Add(Create(AD_Type.Interstitial, place.Length > 0 ? place : m_ConfigInfo.AndroidInterstitialID, place));
        }

        if (interstitials.Count > 0)
        {
            // Only the first place is loaded here; the others get their turn when the one before
            // them fails.
            unitsNeedToCache.Add(ads[interstitials[0]].Load);
        }

        if (m_RewardWeight > 0)
        {
            ads[Create(AD_Type.RewardVideo, m_ConfigInfo.AndroidRewardID)].Load();
        }

        return [];
    }

    public override bool IsAdsReady(AdsUnitDefine unit) => ads.GetValueOrDefault(unit) is { IsLoaded: true };

    public override void DisposePlugin(string pluginName) => UnloadAds();

    public void UnloadAds()
    {
        // ClearItem removes entries during this loop. A Dictionary allows Remove while it is
        // enumerated, but adding here would make the loop throw.
        foreach (var unit in ads.Keys)
        {
            ClearItem(unit);
        }
    }

    /// <summary>Gives up a place for ads. Nothing more is heard of it.</summary>
    public void ClearItem(AdsUnitDefine unit)
    {
        // The entry goes before Destroy is called, so OnEvent drops whatever the ad still sends. A
        // unit that isn't known changes nothing.
        if (ads.Remove(unit, out var ad))
        {
            interstitials.Remove(unit);
            // The list may have become shorter, so the old index could point past its end.
            m_Interstitial_Idx = 0;
            ad.Destroy();
        }
    }

    protected override void Start() => client.Initialize(AppId);

    protected override bool IsSupported(AdsUnitDefine unit) => ads.ContainsKey(unit);

    protected override void Show(AdsUnitDefine unit)
    {
        // PlayAds marks only videos as playing. Marking pictures too makes EndPlay raise
        // AdsCloseEvent for them as well.
        m_VideoPlayProgress = AD_PlayingProgress.Playing;
        ads[unit].Show();
    }

    private AdsUnitDefine Create(AD_Type kind, string unitId, string placement = "")
    {
        var unit = CreateUnit(kind, placement: placement);
        // The callback holds on to its unit, which is how OnEvent knows the ad an event belongs
        // to.
        ads[unit] = client.GetAd(kind, unitId, (what, detail) => OnEvent(unit, what, detail));
        return unit;
    }

    private void OnEvent(AdsUnitDefine unit, AdmobEvent what, string detail)
    {
        DebugUtil.Log($"Admob: {what} {unit.m_Type} {unit.m_Placement} {detail}");
        if (!ads.ContainsKey(unit))
        {
            return;
        }

        switch (what)
        {
            case AdmobEvent.Loaded:
                if (unit.m_Type == AD_Type.Interstitial)
                {
                    // The next search for a picture begins at the first place again.
                    m_Interstitial_Idx = 0;
                }

                Reports.ProcessAdsLoaded(unit, null);
                break;
            case AdmobEvent.FailedToLoad:
                ReportLoadFailure(unit, detail);
                if (unit.m_Type == AD_Type.Interstitial)
                {
                    // Moves on to the next place but not past the last: with three places,
                    // failures in a row take it from 0 to 1, then to 2, where it stays.
                    m_Interstitial_Idx = Math.Min(m_Interstitial_Idx + 1, interstitials.Count - 1);
                }

                LoadNext(unit);
                break;
            case AdmobEvent.Rewarded:
                // This marks the play as rewarded, so EndPlay raises no AdsCloseEvent when the ad
                // closes.
                ReportReward(unit);
                break;
            case AdmobEvent.Closed:
                // Comes before the report, so its listeners already find the progress idle.
                EndPlay();
                Reports.ProcessAdsPlayFinished(unit, null);
                LoadNext(unit);
                break;
        }
    }

    /// <summary>Loads the video again, or the picture whose turn it is. The video waits for that, and so does the last place for pictures.</summary>
    private void LoadNext(AdsUnitDefine former)
    {
        var next = former.m_Type == AD_Type.RewardVideo ? former : interstitials[m_Interstitial_Idx];
        // The queue keeps a failing video or last place from being loaded again at once. With
        // three places, the second is loaded directly after the first fails, but the third goes
        // through the queue; a single place is also the last, so it is queued each time.
        if (next.m_Type == AD_Type.RewardVideo || next == interstitials[^1])
        {
            unitsNeedToCache.Add(ads[next].Load);
        }
        else
        {
            ads[next].Load();
        }
    }
}
