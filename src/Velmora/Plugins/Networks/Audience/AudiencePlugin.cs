/*
 * Keeps one current ad for each pair of kind and placement. PreloadAds creates and loads them, and
 * the client's events come back through AudienceListener to OnEvent, which marks the ad as loaded,
 * reports on it, or has Renew put a new one in its place. An ad serves for one load and one show,
 * so a failure or a close needs a new object, whose load goes through unitsNeedToCache. A pair
 * must have been created before Show or OnEvent looks it up, or the lookup throws.
 */
using Ostrel.Scenes;
using Velmora.ClientCore.Plugins;
using Velmora.ClientCore.Utilities;
using Velmora.Plugins.Configuration;

namespace Velmora.Plugins.Networks.Audience;

/// <summary>Audience Network. All its placements load side by side, and each gets a new ad after every failure and every end.</summary>
public sealed class AudiencePlugin(AdsEventDispatcher reports, IAudienceClient client)
    : AdNetwork<AudienceConfigInfo>(Constants.Audience, "1.1", reports)
{
    private readonly Dictionary<(AD_Type Kind, string Placement), Place> places = [];
    /// <summary>
    /// Keyed by placement alone: a placement used for both kinds has one listener, which is told
    /// the kind with each event.
    /// </summary>
    private readonly Dictionary<string, AudienceListener> listeners = [];
    private readonly LoadQueue unitsNeedToCache = new(Constants.GLOBAL_AD_REQUEST_CD);

    /// <summary>Only its placements have names there.</summary>
    protected override string AppId => "";

    public override List<AdsUnitDefine> PreloadAds()
    {
        Preload(AD_Type.RewardVideo, m_RewardWeight, m_ConfigInfo.AndroidRewardPlaycements);
        Preload(AD_Type.Interstitial, m_InterstitialWeight, m_ConfigInfo.AndroidInterstitialPlacements);
        return [.. places.Values.Select(static place => place.Unit)];
    }

    /// <summary>An old unit stands for what its placement has now.</summary>
    public override bool IsAdsReady(AdsUnitDefine unit) =>
        IsOwn(unit) && places.GetValueOrDefault((unit.m_Type, unit.m_Placement)) is { IsLoaded: true };

    /// <summary>Gives up what is loaded. Nothing more is heard of it.</summary>
    public void UnloadAds()
    {
        foreach (var place in places.Values)
        {
            place.Ad.Dispose();
        }
    }

    internal void OnEvent(AD_Type kind, string placement, AudienceEvent what, string error)
    {
        DebugUtil.Log($"Audience: {what} {kind} {placement} {error}");
        // Fetched before Renew swaps the entry, so after a close this is still the ad that was
        // played, and its unit is the one reported as finished.
        var place = places[(kind, placement)];
        switch (what)
        {
            case AudienceEvent.Loaded:
                place.IsLoaded = true;
                Reports.ProcessAdsLoaded(place.Unit, null);
                break;
            case AudienceEvent.LoadFailWithError:
                // Renew returns the new unit, so the failure is reported on the unit that will be
                // tried next.
                ReportLoadFailure(Renew(kind, placement), error);
                break;
            // The reward is reported once the video is on the screen, not when it closes.
            // Impressions of pictures, and clicks, are only logged.
            case AudienceEvent.Impression when kind == AD_Type.RewardVideo:
                ReportReward(place.Unit);
                break;
            case AudienceEvent.Closed when kind == AD_Type.RewardVideo:
                Renew(kind, placement);
                EndPlay();
                break;
            case AudienceEvent.Closed:
                Renew(kind, placement);
                Reports.ProcessAdsPlayFinished(place.Unit, null);
                break;
        }
    }

    protected override bool IsSupported(AdsUnitDefine unit) => unit.m_Type is AD_Type.Interstitial or AD_Type.RewardVideo;

    protected override void Show(AdsUnitDefine unit)
    {
        var place = places[(unit.m_Type, unit.m_Placement)];
        // Cleared before the show, so IsAdsReady turns the placement down until its next ad has
        // loaded.
        place.IsLoaded = false;
        place.Ad.Show();
    }

    private void Preload(AD_Type kind, int weight, List<string> placements)
    {
        // A weight of 0 leaves the whole kind out: with weights 0 for videos and 5 for pictures,
        // only the picture placements get ads.
        foreach (string placement in weight > 0 ? placements : [])
        {
            Create(kind, placement).Ad.Load();
        }
    }

    /// <summary>Has the placement load a new ad, in a while.</summary>
    private AdsUnitDefine Renew(AD_Type kind, string placement)
    {
        // Disposed first, because Create overwrites the only entry through which the old ad can be
        // reached here.
        places[(kind, placement)].Ad.Dispose();
        var place = Create(kind, placement);
        unitsNeedToCache.Add(place.Ad.Load);
        return place.Unit;
    }

    private Place Create(AD_Type kind, string placement)
    {
        if (!listeners.TryGetValue(placement, out var listener))
        {
            var node = new Scenode((kind == AD_Type.RewardVideo ? "AudienceRewardAd-" : "AudienceInterstitialAd-") + placement);
            node.KeepAcrossScenes();
            listener = listeners[placement] = node.Add<AudienceListener>();
            listener.SetReference(this, placement);
        }

        return places[(kind, placement)] = new Place(CreateUnit(kind, placement: placement), client.CreateAd(kind, placement, listener));
    }

    private sealed class Place(AdsUnitDefine unit, IAudienceAd ad)
    {
        public AdsUnitDefine Unit => unit;

        public IAudienceAd Ad => ad;

        public bool IsLoaded { get; set; }
    }
}
