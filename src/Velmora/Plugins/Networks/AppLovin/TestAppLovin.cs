/*
 * Plays the part of IAppLovinClient with one TestAd for pictures and one for videos. Their
 * callbacks go through Tell, which hands the listener the texts of AppLovinEvents, and these lead
 * AppLovinPlugin to report and to load again.
 */
using Ostrel.Scenes;
using Velmora.ClientCore.Plugins;
using Velmora.Plugins.TestAds;

namespace Velmora.Plugins.Networks.AppLovin;

/// <summary>AppLovin with made-up ads.</summary>
public sealed class TestAppLovin(ITestAds ads) : IAppLovinClient
{
    private readonly TestAd interstitial = new(ads, AD_Type.Interstitial, Constants.AppLovin);
    private readonly TestAd video = new(ads, AD_Type.RewardVideo, Constants.AppLovin);
    private AppLovinListener? listener;

    public bool IsRewardedAdReady => video.IsLoaded;

    public void InitializeSdk()
    {
    }

    public void SetTestAdsEnabled(string isOn)
    {
    }

    public void SetAdListener(AppLovinListener listener) => this.listener = listener;

    /// <summary>
    /// The zone is ignored, and so is the reason of a failure, since an event here is a bare text.
    /// </summary>
    public void PreloadInterstitial(string zone) =>
        interstitial.Load(() => Tell(AppLovinEvents.InterstitialLoaded), _ => Tell(AppLovinEvents.InterstitialLoadFailed));

    public void LoadRewardedAd(string zone) => video.Load(() => Tell(AppLovinEvents.RewardLoaded), _ => Tell(AppLovinEvents.RewardLoadFailed));

    /// <summary>
    /// The zone's default is declared on the interface, so it can be left out only in calls through
    /// IAppLovinClient.
    /// </summary>
    public bool HasPreloadedInterstitial(string zone) => interstitial.IsLoaded;

    public void ShowInterstitial(string zone) => interstitial.Show(new TestAdSteps(Closed: () => Tell(AppLovinEvents.InterstitialClosed)));

    public void ShowRewardedAd(string zone) => video.Show(new TestAdSteps(
        Rewarded: () => Tell(AppLovinEvents.RewardApproved), Closed: () => Tell(AppLovinEvents.RewardClosed)));

    /// <summary>The game's window has no room for a banner: it shows like any other ad.</summary>
    public void ShowBanner(float x, float y) => ads.Show(AD_Type.Banner, Constants.AppLovin, new TestAdSteps());

    /// <summary>
    /// The plugin destroys the listener's node in DisposePlugin, and an ad may end after that. The
    /// event is dropped when Alive() gives null.
    /// </summary>
    private void Tell(string text) => listener.Alive()?.onAppLovinEventReceived(text);
}
