using Ostrel.Hosting;
using Velmora.AppShell.Leaving;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.ClientCore.Utilities;
using Velmora.Plugins;
using Velmora.Plugins.Ads;

namespace Velmora.AppShell.Ads;

/// <summary>
/// Shows ads, and sees to it that there aren't too many: pictures between screens only to players who have never paid, are beyond the first levels, and
/// have seen none for a while; and of each kind so many a day.
/// </summary>
public sealed class TessalyAds : TessalyAdBase
{
    private const int Placement = 1;

    /// <summary>When the last picture closed, in milliseconds since 1970. It isn't saved: a new start ends the wait.</summary>
    private long lastInterstitialTime;

    private Action<bool, string>? rewardedVideoCB;
    private Action? giveReward;

    private static AdsManager? Networks => SDK.Instance.m_AdsManager;

    private static StorageCommonData Saved => StorageManager.Instance.GetStorage<StorageDeco>().CommonData;

    private static InterstitialAdConfig Pictures => TessalyAdConfig.Instance.GetInterstitial;

    private static string Today => Utils.GetDayString();

    public override void UpdateConfig(string name, string json)
    {
        switch (name)
        {
            case TessalyAdConfig.InterstitialKey:
                TessalyAdConfig.Instance.UpdateInterstitialConfig(json);
                break;
            case TessalyAdConfig.RewardKey:
                TessalyAdConfig.Instance.UpdateRewardConfig(json);
                break;
            case AdConfig.AdGlobalKey:
                AdConfig.Instance.UpdateAdConfig(ReadShares(json));
                break;
            case AdConfig.InterstitialKey:
                AdConfig.Instance.UpdateInterstitialConfig(ReadShares(json));
                break;
        }
    }

    public override void RefreshRewardTimeFlag()
    {
        // The video may have begun yesterday.
        int before = Saved.RewardLastShowDay == Today ? Saved.RewardTodayCounter : 0;
        (Saved.RewardLastShowDay, Saved.RewardTodayCounter) = (Today, before + 1);
    }

    public override int GetInterstitialBufferCount() => Networks?.InterstitialBufferCount() ?? 0;

    public override int GetRewardBufferCount() => Networks?.RewardBufferCount() ?? 0;

    public override bool IsInterstitialReady(TessalyPos pos) => Networks?.IsInterstitialReady() == true;

    public override bool IsRewardVideoReady(TessalyPos pos) => Networks?.IsRewardReady() == true;

    /// <summary>Whether today's videos are used up. The first question of a new day starts the count anew.</summary>
    public override bool IsRewardedVideoMeetCap(TessalyPos pos)
    {
        if (Saved.RewardLastShowDay == Today)
        {
            return Saved.RewardTodayCounter >= TessalyAdConfig.Instance.GetReward.limit_per_day;
        }

        (Saved.RewardLastShowDay, Saved.RewardTodayCounter) = (Today, 0);
        return false;
    }

    public override bool IsInterstitialMeetCap(TessalyPos pos)
    {
        if (Saved.InterstialLastShowDay == Today)
        {
            return Saved.InterstitialTodayCounter >= Pictures.limit_per_day;
        }

        (Saved.InterstialLastShowDay, Saved.InterstitialTodayCounter) = (Today, 0);
        return false;
    }

    public override bool IsIntersititailInCD(TessalyPos pos) => Utils.TotalMilliseconds() - lastInterstitialTime < Pictures.cd * 1000L;

    public override void ClearInterstitialCD() => lastInterstitialTime = 0;

    public override bool IsInterstitialLevelUnlock() => ModuleCaller.GetLevel() > Pictures.unlock_level;

    public override bool ShouldShowRV(TessalyPos pos) => IsAllowed(
        isRewardedVideoBanned ? "视频广告被屏蔽"
        : IsRewardedVideoMeetCap(pos) ? $"Ad: pos {pos} has reach the limit today"
        : !IsRewardVideoReady(pos) ? "SDK未加载好广告"
        : null);

    public override bool ShouldShowInterstitial(TessalyPosData pos) => IsAllowed(
        StorageManager.Instance.GetStorage<StorageCommon>().RevenueUSDCents != 0 ? "付费用户不播插屏"
        : pos is { m_Pos: TessalyPos.GameResumeFromBackground, m_Params: [float away, ..] } && away <= Pictures.background_time_length ? "后台暂停时间不够"
        : isInterstitialBanned ? "插屏广告被屏蔽"
        : IsIntersititailInCD(pos.m_Pos) ? "插屏广告在CD中"
        : !IsInterstitialReady(pos.m_Pos) ? "插屏还未加载"
        : !IsInterstitialLevelUnlock() ? "未达到等级"
        : IsInterstitialMeetCap(pos.m_Pos) ? $"插屏 {pos.m_Pos} 次数已经达到上限"
        : null);

    /// <summary>One that was allowed counts for today, whatever becomes of it.</summary>
    public override bool TryShowInterstitial(TessalyPosData pos)
    {
        if (!ShouldShowInterstitial(pos))
        {
            return false;
        }

        bool isComing = LeadAway(() => Networks!.PlayInterstitial(() => EmptyInCallBack(pos.m_Pos)), pos.m_Callback);
        TessalyCommon.Instance.m_BI.Ads_BI(TessalyPos.StartPlayAds, "interstitial", Placement);
        Saved.InterstialLastShowDay = Today;
        Saved.InterstitialTodayCounter++;
        return isComing;
    }

    /// <param name="pos">Where the player has asked for it.</param>
    /// <param name="cb">
    /// Called when he is back: with whether he has earned the reward, and else with the reason, for him to read. Without one, that of the last video is
    /// called again.
    /// </param>
    /// <param name="give">Gives it to him, while the ad still says so: whoever closes the game then has it.</param>
    public override bool TryShowRewardedVideo(TessalyPos pos, Action<bool, string>? cb, Action? give = null)
    {
        bool wasSeen = false;
        void Fail()
        {
            GamePauseManager.Instance.ForgetPause();
            rewardedVideoCB?.Invoke(false, wasSeen ? "&key.UI_VIDEO_Too_Short_Msg" : "&key.UI_VIDEO_Failed_Msg");
        }

        if (!ShouldShowRV(pos) || !LeadAway(
            () => Networks!.PlayReward(() => RewardedVideoCallBack(pos, Utils.TotalMilliseconds(), ""), Fail, NoteEarned),
            () => wasSeen = true))
        {
            return false;
        }

        if (cb != null)
        {
            (rewardedVideoCB, giveReward) = (cb, give);
        }

        return true;
    }

    public override void RewardedVideoCallBack(TessalyPos pos, long starttimestamps, string extra)
    {
        Log.Info($"{pos}视频播放完毕,开始时间为{starttimestamps} extra info is {extra}");
        rewardedVideoCB?.Invoke(true, extra);
    }

    /// <summary>The picture is over, or never came.</summary>
    public override void EmptyInCallBack(TessalyPos pos)
    {
        Log.Info("插屏播放完毕");
        lastInterstitialTime = Utils.TotalMilliseconds();
        GamePauseManager.Instance.ForgetPause();
    }

    private void NoteEarned() => StorageManager.Instance.SaveTogether(() =>
    {
        giveReward?.Invoke();
        RefreshRewardTimeFlag();
    });

    /// <summary>The player doesn't leave by himself, and wants to go on where he was.</summary>
    private static bool LeadAway(Func<bool> play, Action? returned = null)
    {
        GamePauseManager.Instance.GameLeadPause(returned);
        bool isComing = play();
        if (!isComing)
        {
            GamePauseManager.Instance.ForgetPause();
        }

        return isComing;
    }

    private static bool IsAllowed(string? refusal)
    {
        if (refusal != null)
        {
            Log.Info(refusal);
        }

        return refusal == null;
    }

    private static OrderedDictionary<string, int> ReadShares(string json) => TessalyAdConfig.TryRead<OrderedDictionary<string, int>>(json) ?? [];
}
