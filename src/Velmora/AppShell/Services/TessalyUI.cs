/*
 * Chooses a popup by name and hands it to PopWindowBuilder together with the caller's callback or
 * data. Where a popup matters for analytics or for later decisions, the method first reports a
 * position through TessalyCommon's m_BI, stores a timestamp, or changes the saved record. Those
 * notes are made before the popup is requested, so they record the request and not what the player
 * answers.
 */
using System.Globalization;
using Velmora.AppShell.Dialogs;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Waiting;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.ClientCore.Utilities;
using Velmora.Economy.Wallet;
using Velmora.Events.ChestChallenge;

namespace Velmora.AppShell.Services;

/// <summary>Opens the popups that several screens need, and notes what belongs to that.</summary>
public sealed class TessalyUI : TessalyUIBase
{
    /// <summary>
    /// Fetched anew at each access, so that no method here holds on to an older record.
    /// </summary>
    private static StorageCommonData Saved => StorageManager.Instance.GetStorage<StorageDeco>().CommonData;

    public override void ShowRateUSUI(Action? callback, bool autoShow)
    {
        Report(TessalyPos.RateUsPop, TessalyCommon.GetPlayedLevel(), autoShow);
        PopWindowBuilder.Pop(PopName.GameRateUsPanel, callback);
    }

    public override void ShowLikeUsUI(Action? callback)
    {
        Report(TessalyPos.LikeUsPop);
        NoteTime("LastShowLikeUsTimestamp");
        PopWindowBuilder.Pop(PopName.GameLikeUsPanel, callback);
    }

    /// <summary>Who has few lives left and may still watch a video today gets the offer to do so.</summary>
    public override void ShowAddStrengthUI(Action<int>? callback)
    {
        // All four conditions must hold, and a missing row 1 leads to the simple panel. The limit
        // of lives is inclusive, that of videos is not: with limits of 2 lives and 5 videos, a
        // player with 2 lives and 4 videos gets the offer, one with 3 lives or 5 videos doesn't.
        // The counter is only read here.
        bool hasVideo = TessalyCommon.Instance.m_Ads.ShouldShowRV(TessalyPos.BuyEnergy)
            && TableManager.Instance.GetTableByID<TableRewardVideo>(1) is { } limits
            && MUserInfoManager.Instance.GetEnergys() <= limits.showAdLessEenergy
            && Saved.RewardTodayCounter < limits.EnergyRecoverMaxEachDay;
        PopWindowBuilder.Pop(hasVideo ? PopName.GameLifePanel : PopName.GameLifeSimplePanel, callback);
    }

    public override void ShowBuyDiamondUI()
    {
        // Without a network the shop is neither opened nor reported.
        if (SdkContext.Current.Server.HasNetwork)
        {
            Report(TessalyPos.OpenShop);
            PopWindowBuilder.Pop(PopName.GameShopPanel);
        }
        else
        {
            PopWindowBuilder.Pop(PopName.GameNoWifiTipPanel);
        }
    }

    public override void ShowEmailPanel(string popEmailID) => PopWindowBuilder.Pop(PopName.GameEmailPanel, popEmailID);

    public override void ShowContactUSUI(Action? callBack) => PopWindowBuilder.Pop(PopName.GameContactUsPanel, callBack);

    public override void ShowNoWifiTipPanel(Action? retryCallback) => PopWindowBuilder.Pop(PopName.CommonDialogPanel, new CommonPanelData
    {
        title = "&key.UI_NO_INTERNET_Title",
        message = "&key.UI_NETWORK_Error_Try_Again_Msg",
        okBtnName = "&key.UI_NETWORK_Button_Retry",
        okListener = retryCallback,
        cancelBtnName = "&key.UI_NETWORK_Button_Cancel",
    });

    public override void ShowToBeContinueUI() => PopWindowBuilder.Pop(PopName.GameTobecontinuePanel);

    /// <summary>Only once in a saved game, however often the player connects.</summary>
    public override void ShowToFacebookAwardsUI()
    {
        // Comes before the check, so that the waiting window also closes for a player who has
        // connected before.
        WaitingManager.Instance.CloseWindow();
        if (!Saved.ConnectFacebook)
        {
            // Set before the popup is requested, so a second call while it is open shows nothing
            // more.
            Saved.ConnectFacebook = true;
            PopWindowBuilder.Pop(PopName.GameConnectFBSuccessPanel);
        }
    }

    public override void ShowContactBF(Action? retryCallback)
    {
        int level = TessalyCommon.GetPlayedLevel();
        // Outside treasure mode the reported level is one lower: a played level of 12 is reported
        // as 11, in treasure mode as 12.
        Report(TessalyPos.BindFacebookPop, GameTreasureMgr.Instance.IsTreasureMode ? level : level - 1, "auto");
        // Counts how often the offer is made, whether or not the player connects.
        Saved.ConnectFacebookNumber++;
        NoteTime("LastShowFbBingTimestamp");
        PopWindowBuilder.Pop(PopName.GameConnectFBPanel, retryCallback);
    }

    public override void ShowStarterPack() => PopWindowBuilder.Pop(PopName.GameBundlePackPanel);

    private static void Report(TessalyPos pos, params object?[] details) =>
        TessalyCommon.Instance.m_BI.BIListening(new TessalyPosData { m_Pos = pos, m_Params = details });

    /// <summary>
    /// The invariant culture keeps the stored number's form independent of the player's regional
    /// settings.
    /// </summary>
    private static void NoteTime(string key) =>
        CacheUtil.SaveString(key, Popupbase.GetTimestamp().ToString(CultureInfo.InvariantCulture));
}
