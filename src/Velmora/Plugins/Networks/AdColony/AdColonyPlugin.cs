/*
 * Runs a cycle of requesting, showing and requesting again, driven by the client's events in
 * OnEvent. Start configures the client; ConfigureCompleted brings the first request, and Closed
 * each later one. The fields hold the one current ad and whether it has loaded, and
 * AdNetwork.PlayAds reads them through IsSupported and IsAdsReady before it calls Show.
 */
using Velmora.ClientCore.Plugins;
using Velmora.ClientCore.Utilities;
using Velmora.Plugins.Configuration;

namespace Velmora.Plugins.Networks.AdColony;

/// <summary>AdColony. It has one ad at a time, always a picture, and only looks for the next one when that has closed.</summary>
public sealed class AdColonyPlugin(AdsEventDispatcher reports, IAdColonyClient client)
    : AdNetwork<AdColonyConfigInfo>(Constants.AdColony, "1.1", reports)
{
    private static readonly Dictionary<string, string> Options = new()
    {
        ["user_id"] = "foo",
        ["orientation"] = "all",
        ["test_key"] = "Happy Fun Time!",
    };

    /// <summary>
    /// The ad last requested or shown, to which the client's events are applied, as they name none
    /// themselves. Null before the first request.
    /// </summary>
    private AdsUnitDefine? m_AdsUnitDefine;
    private bool m_Configured;
    /// <summary>
    /// Stays true after the first ad has loaded, whereas m_Loaded follows the current one.
    /// </summary>
    private bool hasEverLoaded;
    private bool m_Loaded;

    protected override string AppId => m_ConfigInfo.AndroidAppID;

    /// <summary>Nothing, while the client isn't ready for that. As soon as it is, the first ad is loaded.</summary>
    public override List<AdsUnitDefine> PreloadAds() => m_Configured ? [RequestAds()] : [];

    public override bool IsAdsReady(AdsUnitDefine unit) => IsOwn(unit) && m_Loaded;

    protected override void Start() => client.Configure(AppId, m_ConfigInfo.AndroidZoneID, Options, OnEvent);

    /// <summary>
    /// Until an ad has loaded once, PlayAds reports "not supported"; after that, a missing ad is
    /// only "not ready".
    /// </summary>
    protected override bool IsSupported(AdsUnitDefine unit) => hasEverLoaded;

    protected override void Show(AdsUnitDefine unit)
    {
        m_AdsUnitDefine = unit;
        client.ShowAd();
    }

    private void OnEvent(AdColonyEvent what, string detail)
    {
        DebugUtil.Log($"AdColony: {what} {detail}");
        switch (what)
        {
            case AdColonyEvent.ConfigureCompleted:
                m_Configured = true;
                // A unit exists once something has been requested, so a repeated
                // ConfigureCompleted starts no second request.
                if (m_AdsUnitDefine == null)
                {
                    RequestAds();
                }

                break;
            case AdColonyEvent.RequestCompleted:
                hasEverLoaded = m_Loaded = true;
                Reports.ProcessAdsLoaded(m_AdsUnitDefine, null);
                break;
            case AdColonyEvent.RequestFailed or AdColonyEvent.Opened:
                // An opened ad is used up, so it stops being ready while it is still on the
                // screen.
                m_Loaded = false;
                break;
            case AdColonyEvent.Closed:
                // The report has to come before RequestAds, which puts the next unit into
                // m_AdsUnitDefine.
                Reports.ProcessAdsPlayFinished(m_AdsUnitDefine!, null);
                RequestAds();
                break;
        }
    }

    private AdsUnitDefine RequestAds()
    {
        // The state is set before the client is asked, so that even an answer given within the
        // call finds the new unit and its m_Loaded is not overwritten.
        m_Loaded = false;
        m_AdsUnitDefine = CreateUnit(AD_Type.Interstitial, m_ConfigInfo.AndroidZoneID);
        client.RequestInterstitialAd(m_ConfigInfo.AndroidZoneID, hasPrePopup: true, hasPostPopup: true);
        return m_AdsUnitDefine;
    }
}
