/*
 * Each popup is opened through PopWindowBuilder or the mail model, and the caller gets a Showing
 * to wait for. Some methods first report the popup, store the time under a key of its own, or
 * change the common data of the saved game, so calling them has effects beyond the window. The
 * Facebook award is the exception in its flow: it hands out a Showing of its own before its panel
 * exists, because a mail request comes in between.
 */
using System.Globalization;
using Ostrel.Preferences;
using Velmora.AppShell.Ads;
using Velmora.AppShell.Dialogs;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.AppShell.Waiting;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Decoration.Chapters;
using Velmora.Economy.Feedback;
using Velmora.Economy.Letters;
using Velmora.Economy.Wallet;
using Velmora.Events.Levels;
using Velmora.Social.Facebook;

namespace Velmora.StartUp;

/// <summary>Opens the popups that several screens need, and notes what belongs to that.</summary>
public sealed class TessalyUI : TessalyUIBase
{
    private static StorageCommonData Saved => StorageManager.Instance.GetStorage<StorageDeco>().CommonData;

    public override Showing ShowRateUSUI(bool autoShow)
    {
        Report(TessalyPos.RateUsPop, TessalyCommon.GetPlayedLevel(), autoShow);
        if (autoShow)
        {
            // Only a popup that came by itself moves this time; one the player asked for leaves it
            // as it was.
            NoteTime(RateUsUtils.TimeKey);
        }

        return PopWindowBuilder.Pop(PopName.GameRateUsPanel);
    }

    public override Showing ShowLikeUsUI()
    {
        var progress = LocalDataBaseMamager.Instance;
        Report(TessalyPos.LikeUsPop, Global.GetRoomIdFromChapterID(progress.GetNowMainTaskID()), progress.GetNowRoomTaskFinishedCount());
        // Unlike the rating popup, this one notes its time on every call.
        NoteTime(LikeUsUtils.TimeKey);
        return PopWindowBuilder.Pop(PopName.GameLikeUsPanel);
    }

    /// <summary>Who has few lives left and may still watch a video today gets the offer to do so.</summary>
    public override Showing ShowAddStrengthUI()
    {
        var limits = TessalyAdConfig.Instance.GetReward;
        // All three conditions must hold; the bound for lives is inclusive, the daily one is not.
        // With bounds of 2 and 5, 2 lives and a counter of 4 bring the video panel, while 3 lives
        // or a counter of 5 bring the simple one.
        bool hasVideo = TessalyCommon.Instance.m_Ads.ShouldShowRV(TessalyPos.BuyEnergy)
            && MUserInfoManager.Instance.GetEnergys() <= limits.show_ad_min_energy
            && Saved.RewardTodayCounter < limits.limit_per_day;
        return PopWindowBuilder.Pop(hasVideo ? PopName.GameLifePanel : PopName.GameLifeSimplePanel);
    }

    public override Showing ShowBuyDiamondUI() => PopWindowBuilder.PopOnline(static () =>
    {
        // Reported inside the callback, so an attempt that never gets as far as the shop isn't
        // counted as an opening.
        Report(TessalyPos.OpenShop);
        return PopWindowBuilder.Pop(PopName.GameShopPanel);
    });

    public override Showing ShowEmailPanel(string popEmailID) => MailModel.Instance.ShowEmailPanel(popEmailID);

    public override Showing ShowContactUSUI() => PopWindowBuilder.Pop(PopName.GameContactUsPanel);

    public override Showing ShowNoWifiTipPanel() => PopWindowBuilder.Pop(PopName.CommonDialogPanel, new CommonPanelData
    {
        title = "&key.UI_NO_INTERNET_Title",
        message = "&key.UI_NETWORK_Error_Try_Again_Msg",
        isFailure = true,
        cancelBtnName = "&key.UI_NETWORK_Button_Cancel",
    });

    public override void CloseUIMask() => WaitingManager.Instance.CloseWindow(closeImmediate: true);

    public override Showing ShowToBeContinueUI() => PopWindowBuilder.Pop(PopName.GameTobecontinuePanel);

    /// <summary>Only once in a saved game, however often the player connects.</summary>
    public override Showing ShowToFacebookAwardsUI()
    {
        WaitingManager.Instance.CloseWindow();
        if (Saved.ConnectFacebook)
        {
            return Showing.Over();
        }

        // Set before the request goes out, so a second call in the meantime ends at once in the
        // branch above.
        Saved.ConnectFacebook = true;

        // Whether there is a letter to be promised only the server knows.
        var notice = new Showing(nameof(PopName.GameConnectFBSuccessPanel), null);
        WaitingManager.Instance.OpenWindow(delayTime: 1);
        MailModel.Instance.RequestMailList(isUrgent: true, () =>
        {
            WaitingManager.Instance.CloseWindow();
            // The Showing returned below ends only with this panel, so whoever waits for it waits
            // for the mail list, too.
            PopWindowBuilder.Pop(PopName.GameConnectFBSuccessPanel).Then(notice.End);
        });
        return notice;
    }

    /// <summary>The answer is true when the player wants to try again.</summary>
    public override Showing ShowFacebookBindFail() => PopWindowBuilder.Pop(PopName.GameConnectFBFailPanel);

    public override Showing ShowContactBF()
    {
        var level = PlayedLevel.GetNext();
        // An ordinary level is reported as the one before the next, a challenge under its own
        // number: 12 gives 11, or 12 for a challenge.
        Report(TessalyPos.BindFacebookPop, level.IsChallenge ? level.Number : level.Number - 1, "auto");
        Saved.ConnectFacebookNumber++;
        NoteTime(FbBingUtils.TimeKey);
        return PopWindowBuilder.Pop(PopName.GameConnectFBPanel);
    }

    public override Showing ShowStarterPack() => PopWindowBuilder.Pop(PopName.GameBundlePackPanel);

    private static void Report(TessalyPos pos, params object?[] details) =>
        TessalyCommon.Instance.m_BI.BIListening(new TessalyPosData { m_Pos = pos, m_Params = details });

    /// <summary>
    /// The invariant culture keeps the stored text the same whatever the language settings.
    /// </summary>
    private static void NoteTime(string key) =>
        PreferenceStore.Set(key, Popupbase.GetTimestamp().ToString(CultureInfo.InvariantCulture));
}
