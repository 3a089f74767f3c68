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

    public static void ShowVideo() => Show(Ads.ShouldShowRV(TessalyPos.EnergyNotEnough) && TryPlay(TessalyPos.EnergyNotEnough), NoVideo);

    public static void ForceVideo() => Show(TryPlay(TessalyPos.Debug), NoVideo);

    public static void ShowInterstitial()
    {
        var place = new TessalyPosData { m_Pos = TessalyPos.BindEmail };
        Show(Ads.ShouldShowInterstitial(place) && Ads.TryShowInterstitial(place), NoPicture);
    }

    public static void ClearCounts()
    {
        StorageCommonData saved = GlobalData.Instance.storageDeco.CommonData;
        (saved.InterstialLastShowDay, saved.RewardLastShowDay) = ("", "");
        (saved.InterstitialTodayCounter, saved.RewardTodayCounter) = (0, 0);
    }

    private static bool TryPlay(TessalyPos place) => Ads.TryShowRewardedVideo(place, static (_, _) => Log.Info("reward video complete"));

    private static void Show(bool isShown, string refusal)
    {
        if (!isShown)
        {
            ToastManager.Instance.ShowMessage(refusal);
        }
    }
}
