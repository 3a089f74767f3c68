using Velmora.ClientCore.Plugins;

namespace Velmora.Plugins.Networks.IronSource;

/// <summary>What the game uses of ironSource. Its client sees to the videos by itself.</summary>
public interface IIronSourceClient
{
    bool IsInterstitialReady { get; }

    bool IsRewardedVideoAvailable { get; }

    /// <param name="kinds">What the game wants to show.</param>
    void Start(string appKey, IReadOnlyList<AD_Type> kinds, IronSourceReceiver receiver);

    void LoadInterstitial();

    void ShowInterstitial();

    void ShowRewardedVideo();
}
