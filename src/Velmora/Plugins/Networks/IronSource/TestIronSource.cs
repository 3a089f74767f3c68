/*
 * Serves IIronSourceClient with one TestAd for pictures and one for videos. Start connects the
 * receiver and begins loading videos, which this class then renews after each end or failed show.
 * Pictures load only when the plugin asks.
 */
using Velmora.ClientCore.Plugins;
using Velmora.Plugins.TestAds;

namespace Velmora.Plugins.Networks.IronSource;

/// <summary>ironSource with made-up ads.</summary>
public sealed class TestIronSource(ITestAds ads) : IIronSourceClient
{
    private readonly TestAd interstitial = new(ads, AD_Type.Interstitial, Constants.IronSource);
    private readonly TestAd video = new(ads, AD_Type.RewardVideo, Constants.IronSource);
    private NetworkListener<IronSourceEvent> tell = static (_, _) => { };

    public bool IsInterstitialReady => interstitial.IsLoaded;

    public bool IsRewardedVideoAvailable => video.IsLoaded;

    public void Start(string appKey, IReadOnlyList<AD_Type> kinds, IronSourceReceiver receiver)
    {
        // Reads receiver.Tell at each event, so a handler that is set later is still heard.
        tell = (what, detail) => receiver.Tell(what, detail);
        LoadVideo();
    }

    public void LoadInterstitial() => interstitial.Load(
        () => tell(IronSourceEvent.InterstitialAdReady), reason => tell(IronSourceEvent.InterstitialAdLoadFailed, reason));

    public void ShowInterstitial() => interstitial.Show(new TestAdSteps(
        Shown: () => tell(IronSourceEvent.InterstitialAdOpened),
        Closed: () => tell(IronSourceEvent.InterstitialAdClosed),
        Failed: reason => tell(IronSourceEvent.InterstitialAdShowFailed, reason)));

    public void ShowRewardedVideo()
    {
        // Told before the show, as the loaded video is about to be used.
        tell(IronSourceEvent.RewardedVideoUnavailable);
        video.Show(new TestAdSteps(
            () => tell(IronSourceEvent.RewardedVideoAdOpened),
            () => tell(IronSourceEvent.RewardedVideoAdRewarded),
            () =>
            {
                tell(IronSourceEvent.RewardedVideoAdClosed);
                LoadVideo();
            },
            reason =>
            {
                // The failure is told before the next load, because a new available event would
                // replace the unit on which the plugin reports it.
                tell(IronSourceEvent.RewardedVideoAdShowFailed, reason);
                LoadVideo();
            }));
    }

    /// <summary>
    /// Passes no failure callback, so a video that doesn't load is not told to the game.
    /// </summary>
    private void LoadVideo() => video.KeepLoaded(() => tell(IronSourceEvent.RewardedVideoAvailable));
}
