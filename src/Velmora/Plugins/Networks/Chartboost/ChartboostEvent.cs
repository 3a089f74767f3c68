namespace Velmora.Plugins.Networks.Chartboost;

/// <summary>Each comes with the location, or with the reason of a failure.</summary>
public enum ChartboostEvent
{
    Initialized,
    InterstitialFailedToLoad,
    InterstitialDismissed,
    InterstitialClosed,
    InterstitialClicked,
    InterstitialCached,
    ClickFailedToRecord,
    RewardedVideoFailedToLoad,

    /// <summary>Comes after <see cref="RewardedVideoClosed"/>.</summary>
    RewardedVideoDismissed,
    RewardedVideoClosed,
    RewardedVideoClicked,
    RewardedVideoCached,
    RewardedVideoCompleted,
    InPlayCached,
    InPlayFailedToLoad,
    PausedClickForConfirmation,
    WillDisplayVideo,
}
