using Velmora.AppShell.Positions;

namespace Velmora.AppShell.Services;

/// <summary>When ads may be shown. This one has none.</summary>
public class TessalyAdBase
{
    /// <summary>Keeps all pictures between screens away for a while.</summary>
    public bool isInterstitialBanned { get; set; }

    public bool isRewardedVideoBanned { get; set; }

    public virtual bool Init() => false;

    /// <summary>Takes new settings from the server.</summary>
    /// <param name="name">Which ones, such as "ad/reward_video".</param>
    /// <param name="json">What holds from now on.</param>
    public virtual void UpdateConfig(string name, string json)
    {
    }

    public virtual void RefreshRewardTimeFlag()
    {
    }

    public virtual int GetInterstitialBufferCount() => 0;

    public virtual int GetRewardBufferCount() => 0;

    public virtual bool IsRewardedVideoMeetCap(TessalyPos pos) => false;

    public virtual bool ShouldShowRV(TessalyPos pos) => false;

    public virtual bool ShouldShowInterstitial(TessalyPosData pos) => false;

    public virtual void ClearInterstitialCD()
    {
    }

    public virtual bool IsInterstitialMeetCap(TessalyPos pos) => false;

    public virtual bool IsIntersititailInCD(TessalyPos pos) => false;

    public virtual bool IsRewardVideoInCD(TessalyPos pos) => false;

    public virtual bool IsInterstitialLevelUnlock() => false;

    public virtual bool TryShowInterstitial(TessalyPosData pos) => false;

    /// <param name="pos">For what.</param>
    /// <param name="cb">Called when the player is back: with whether he has earned the reward, and else with the reason. Without one, that of the last time is called.</param>
    /// <param name="give">Gives it to him, while the ad still says so. It is saved then.</param>
    public virtual bool TryShowRewardedVideo(TessalyPos pos, Action<bool, string>? cb, Action? give = null) => false;

    public virtual bool IsInterstitialReady(TessalyPos pos) => false;

    public virtual bool IsRewardVideoReady(TessalyPos pos) => false;

    public virtual string GetAdsStatus() => "";

    public virtual void RewardedVideoCallBack(TessalyPos pos, long starttimestamps, string extra)
    {
    }

    public virtual void EmptyInCallBack(TessalyPos pos)
    {
    }
}
