/*
 * Adds a rewarded video to the window that sells lives for coins. A click starts the video with
 * two callbacks: one gives the lives and keeps what was given, the other shows it and closes the
 * window through the base class. Selling, the check each second and closing at full lives stay
 * with the base.
 */
using Ostrel.UI;
using Velmora.AppShell.Ads;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.AppShell.Toasts;
using Velmora.Economy.Rewards;
using Velmora.Economy.Wallet;

namespace Velmora.Economy.Lives;

/// <summary>The same, and a life for watching a video.</summary>
public sealed class GameLifePanelController : GameLifeSimplePanelController
{
    private const string Placement = "video";

    private AddGoodData? earned;

    /// <summary>The lives for one video.</summary>
    private static int Reward => TessalyAdConfig.Instance.GetReward.video_recover_energy_count;

    protected override void Initialize()
    {
        base.Initialize();
        Node.Get<Button>("FreeLifeButton").Clicked.Add(WatchVideo);
    }

    protected override void Show()
    {
        Node.Get<Label>("FreeLifeButton/Words/Heart/Count").Text = $"+{Reward}";
        Report(TessalyPos.PopAdsWindow);
        // Comes last, because the base refreshes at once and closes the window if lives are
        // already full.
        base.Show();
    }

    private static void Report(TessalyPos pos) => TessalyCommon.Instance.m_BI.Ads_BI(pos, Placement, 1);

    private void WatchVideo()
    {
        if (TessalyCommon.Instance.m_Ads.TryShowRewardedVideo(TessalyPos.EnergyNotEnough, OnWatched, Earn))
        {
            Report(TessalyPos.StartPlayAds);
        }
        else
        {
            ToastManager.Instance.ShowFailure("&key.UI_NETWORK_Error_Try_Again_Msg", 100);
        }
    }

    /// <summary>
    /// Only gives the lives and keeps the result; nothing is shown until OnWatched runs.
    /// </summary>
    private void Earn() => earned = AddGoodData.GiveAward(GoodsId.Life, Reward, TessalyPos.WatchedRewardVideoGotEnergy);

    private void OnWatched(bool hasEarned, string reason)
    {
        if (!hasEarned)
        {
            ToastManager.Instance.ShowFailure(reason, 100);
            return;
        }

        Report(TessalyPos.FinishRewarded);
        // Needs Earn to have run before, since it alone fills the field.
        ShowGiven(earned!);
    }
}
