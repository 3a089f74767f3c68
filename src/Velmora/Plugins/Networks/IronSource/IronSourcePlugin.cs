/*
 * Links the ironSource client to the game's reports. Start sets up a scene object whose receiver
 * passes events to OnEvent, which creates a unit when an ad becomes ready and reports later events
 * on that unit. Pictures are loaded by PreloadAds and again after each close, while videos are
 * only waited for. Readiness is asked of the client each time and not stored here.
 */
using Ostrel.Scenes;
using Velmora.ClientCore.Plugins;
using Velmora.ClientCore.Utilities;
using Velmora.Plugins.Configuration;

namespace Velmora.Plugins.Networks.IronSource;

/// <summary>ironSource. Its client sees to the videos by itself; the next picture is loaded when one has closed.</summary>
public sealed class IronSourcePlugin(AdsEventDispatcher reports, IIronSourceClient client)
    : AdNetwork<IronSourceConfigInfo>(Constants.IronSource, "1.0", reports)
{
    // Those that were announced last.
    private AdsUnitDefine? m_ReadyReward;
    private AdsUnitDefine? m_ReadyInterstitial;

    protected override string AppId => m_ConfigInfo.AndroidAppKey;

    public override List<AdsUnitDefine> PreloadAds()
    {
        LoadInterstitial();
        // Empty because nothing has loaded yet; units are announced from OnEvent as ads become
        // ready.
        return [];
    }

    /// <summary>
    /// The switch binds tighter than the "and", so a unit that fails IsOwn is refused whatever its
    /// kind, banners included.
    /// </summary>
    public override bool IsAdsReady(AdsUnitDefine unit) => IsOwn(unit) && unit.m_Type switch
    {
        AD_Type.Interstitial => client.IsInterstitialReady,
        AD_Type.RewardVideo => client.IsRewardedVideoAvailable,
        AD_Type.Banner => true,
        _ => false,
    };

    protected override void Start()
    {
        var node = new Scenode(IronSourceReceiver.ObjectName);
        node.KeepAcrossScenes();
        var receiver = node.Add<IronSourceReceiver>();
        // Set before the client starts, or events raised during the start would go to the
        // receiver's empty default.
        receiver.Tell = OnEvent;
        client.Start(AppId, [AD_Type.RewardVideo, AD_Type.Interstitial], receiver);
    }

    /// <summary>Banners are accepted, and never seen.</summary>
    protected override void Show(AdsUnitDefine unit)
    {
        switch (unit.m_Type)
        {
            case AD_Type.Interstitial:
                client.ShowInterstitial();
                break;
            case AD_Type.RewardVideo:
                client.ShowRewardedVideo();
                break;
        }
    }

    private void OnEvent(IronSourceEvent what, string detail)
    {
        DebugUtil.Log($"IronSource: {what} {detail}");
        switch (what)
        {
            case IronSourceEvent.InterstitialAdReady:
                m_ReadyInterstitial = CreateUnit(AD_Type.Interstitial, AppId);
                Reports.ProcessAdsLoaded(m_ReadyInterstitial, null);
                break;
            // A picture has no reward step, so opening it counts as watching it. The guard, here
            // and below, passes over events that come before any unit was announced.
            case IronSourceEvent.InterstitialAdOpened when m_ReadyInterstitial != null:
                Reports.ProcessAdsWatched(m_ReadyInterstitial);
                break;
            case IronSourceEvent.InterstitialAdShowFailed when m_ReadyInterstitial != null:
                ReportPlayFailure(m_ReadyInterstitial, Constants.kErrorUnknown, detail);
                break;
            case IronSourceEvent.InterstitialAdClosed when m_ReadyInterstitial != null:
                LoadInterstitial();
                Reports.ProcessAdsPlayFinished(m_ReadyInterstitial, null);
                break;
            case IronSourceEvent.RewardedVideoAvailable:
                // Replaces the former unit, so reward and failure events are reported on the video
                // announced last.
                m_ReadyReward = CreateUnit(AD_Type.RewardVideo, AppId);
                Reports.ProcessAdsLoaded(m_ReadyReward, null);
                break;
            case IronSourceEvent.RewardedVideoAdRewarded when m_ReadyReward != null:
                ReportReward(m_ReadyReward);
                break;
            case IronSourceEvent.RewardedVideoAdShowFailed when m_ReadyReward != null:
                ReportPlayFailure(m_ReadyReward, Constants.kErrorUnknown, detail);
                break;
            // Needs no guard, since EndPlay takes no unit.
            case IronSourceEvent.RewardedVideoAdClosed:
                EndPlay();
                break;
        }
    }

    private void LoadInterstitial()
    {
        // Covers both the first load and the one after a close: with a weight of 0 this plugin
        // never asks for a picture.
        if (m_InterstitialWeight > 0)
        {
            client.LoadInterstitial();
        }
    }
}
