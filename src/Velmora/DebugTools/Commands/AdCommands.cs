/*
 * Developer commands that show a video or an interstitial on demand and wipe what is counted about
 * them. The commands that show something pass the ad service's answer to Show, which speaks up
 * only after a refusal, with the text that fits the kind.
 */
using Ostrel.Hosting;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.AppShell.Toasts;
using Velmora.ClientCore.Storage.Records;
using Velmora.Decoration.Chapters;

namespace Velmora.DebugTools.Commands;

internal static class AdCommands
{
    private const string NoVideo = "视频奖励没加载好";
    private const string NoPicture = "插屏奖励没加载好";

    private static TessalyAdBase Ads => TessalyCommon.Instance.m_Ads;

    public static void ShowVideo() => Show(
        Ads.TryShowRewardedVideo(TessalyPos.EnergyNotEnough, static (hasEarned, reason) => Log.Info(hasEarned ? "reward video complete" : reason)), NoVideo);

    /// <summary>Its reward is that of the last video.</summary>
    public static void RepeatVideo() => Show(Ads.TryShowRewardedVideo(TessalyPos.Debug, null), NoVideo);

    public static void ShowInterstitial() => Show(Ads.TryShowInterstitial(new TessalyPosData { m_Pos = TessalyPos.BindEmail }), NoPicture);

    public static void ClearCounts()
    {
        // The days and the counters are reset together in the player's record. The wait between
        // two interstitials is not ended here; the menu has a separate command for it.
        StorageCommonData saved = GlobalData.Instance.storageDeco.CommonData;
        (saved.InterstialLastShowDay, saved.RewardLastShowDay) = ("", "");
        (saved.InterstitialTodayCounter, saved.RewardTodayCounter) = (0, 0);
    }

    private static void Show(bool isShown, string refusal)
    {
        if (!isShown)
        {
            ToastManager.Instance.ShowMessage(refusal);
        }
    }
}
