using Ostrel.Scenes;
using Velmora.ClientCore.Announcements;
using Velmora.ClientCore.Announcements.Events;
using Velmora.ClientCore.Plugins;
using Velmora.ClientCore.Timing;
using Velmora.Plugins.Configuration;

namespace Velmora.Plugins.Networks.AppLovin;

/// <summary>AppLovin. After each end and each failure it loads the next ad 30 seconds later, pictures before videos.</summary>
public sealed class AppLovinPlugin(AdsEventDispatcher reports, AppLovinListener listener)
    : AdNetwork<AppLovinConfigInfo>(Constants.AppLovin, "1.0", reports)
{
    // The bottom of the screen, in its middle.
    private const float BannerX = -10000;
    private const float BannerY = -50000;

    private readonly IAppLovinClient client = listener.Client;
    private readonly DelayedLoad nextInterstitial = new();
    private readonly DelayedLoad nextReward = new();

    protected override string AppId => m_ConfigInfo.SDKKey;

    /// <summary>Starts the client. It wants that before the first scene, whether or not its ads are used.</summary>
    public static void OnRuntimeMethodLoad(IAppLovinClient client)
    {
        client.InitializeSdk();
#if DEBUG
        client.SetTestAdsEnabled("true");
#endif
        var node = new Scenode(nameof(AppLovinListener));
        node.KeepAcrossScenes();
        var listener = node.Add<AppLovinListener>();
        listener.Client = client;
        client.SetAdListener(listener);
    }

    public override List<AdsUnitDefine> PreloadAds()
    {
        LoadInterstitial();
        LoadReward();
        return [];
    }

    public override bool IsAdsReady(AdsUnitDefine unit) => unit.m_Type switch
    {
        AD_Type.Interstitial => client.HasPreloadedInterstitial(),
        AD_Type.RewardVideo => client.IsRewardedAdReady,
        AD_Type.Banner => true,
        _ => false,
    };

    /// <summary>Nobody asks whether there is a video: one is shown if there is.</summary>
    public override bool PlayAds(AdsUnitDefine param)
    {
        switch (param.m_Type)
        {
            case AD_Type.Banner or AD_Type.RewardVideo:
            case AD_Type.Interstitial when client.HasPreloadedInterstitial(m_ConfigInfo.AndroidInterstitialZones):
                Show(param);
                return true;
            case AD_Type.Interstitial:
                ReportNotReady(param);
                return false;
            default:
                ReportNotSupported(param);
                return false;
        }
    }

    public override void DisposePlugin(string pluginName) => listener.Node.Destroy();

    internal void OnEvent(string text)
    {
        switch (text)
        {
            case AppLovinEvents.InterstitialLoaded:
                Reports.ProcessAdsLoaded(CreateUnit(AD_Type.Interstitial), null);
                break;
            case AppLovinEvents.InterstitialLoadFailed:
                ReportLoadFailure(CreateUnit(AD_Type.Interstitial), "applovin interstitial load fail");
                nextInterstitial.Begin(LoadInterstitial);
                break;
            case AppLovinEvents.InterstitialClosed:
                Reports.ProcessAdsPlayFinished(CreateUnit(AD_Type.Interstitial), null);
                nextInterstitial.Begin(LoadInterstitial);
                break;
            case AppLovinEvents.RewardLoaded:
                Reports.ProcessAdsLoaded(CreateUnit(AD_Type.RewardVideo), null);
                break;
            case AppLovinEvents.RewardLoadFailed:
                ReportLoadFailure(CreateUnit(AD_Type.RewardVideo), "applovin load failed");
                nextReward.Begin(LoadReward);
                break;
            case AppLovinEvents.RewardApproved:
                Reports.ProcessAdsWatched(CreateUnit(AD_Type.RewardVideo));
                break;
            case AppLovinEvents.RewardClosed:
                EventManager.Instance.Trigger<AdsCloseEvent>().Trigger();
                nextReward.Begin(LoadReward);
                break;
        }
    }

    protected override void Start()
    {
        listener.SetPlugin(this);
        TimerManager.Instance.AddDelegate(step =>
        {
            if (nextInterstitial.Advance(step))
            {
                nextReward.Advance(step);
            }
        });
    }

    protected override void Show(AdsUnitDefine unit)
    {
        switch (unit.m_Type)
        {
            case AD_Type.Interstitial:
                client.ShowInterstitial(m_ConfigInfo.AndroidInterstitialZones);
                break;
            case AD_Type.RewardVideo:
                client.ShowRewardedAd(m_ConfigInfo.AndroidRewardZones);
                break;
            case AD_Type.Banner:
                client.ShowBanner(BannerX, BannerY);
                break;
        }
    }

    private void LoadInterstitial() => client.PreloadInterstitial(m_ConfigInfo.AndroidInterstitialZones);

    private void LoadReward() => client.LoadRewardedAd(m_ConfigInfo.AndroidRewardZones);
}
