/*
 * Names what an ironSource client can tell through IronSourceReceiver. IronSourcePlugin acts on
 * some of these and only logs the rest.
 */
namespace Velmora.Plugins.Networks.IronSource;

/// <summary>Failures come with their reason.</summary>
public enum IronSourceEvent
{
    InterstitialAdReady,
    InterstitialAdLoadFailed,
    InterstitialAdOpened,
    InterstitialAdShowSucceeded,
    InterstitialAdShowFailed,
    InterstitialAdClicked,
    InterstitialAdClosed,

    /// <summary>
    /// Makes the plugin create a new unit, on which later video events are reported.
    /// </summary>
    RewardedVideoAvailable,
    RewardedVideoUnavailable,
    RewardedVideoAdOpened,
    RewardedVideoAdStarted,
    RewardedVideoAdEnded,
    RewardedVideoAdRewarded,
    RewardedVideoAdClosed,
    RewardedVideoAdShowFailed,
    BannerAdLoaded,
    BannerAdLoadFailed,
    BannerAdClicked,
    BannerAdScreenPresented,
    BannerAdScreenDismissed,
    BannerAdLeftApplication,
}
