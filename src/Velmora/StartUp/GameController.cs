using System.Globalization;
using Ostrel.Hosting;
using Ostrel.Routines;
using Ostrel.Timing;
using Velmora.AppShell.Dialogs;
using Velmora.AppShell.Positions;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Services;
using Velmora.AppShell.Toasts;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Announcements.Events;
using Velmora.ClientCore.GameEvents;
using Velmora.ClientCore.Singletons;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Decoration.Chapters;
using Velmora.Economy.Lives;
using Velmora.Economy.Wallet;
using Velmora.Events.Activities;
using Velmora.Events.ChestChallenge;
using Velmora.Events.WinStreak;
using Velmora.Level.Entry;
using Velmora.Level.Loading;
using Velmora.Net.Reports;
using Velmora.Social.Sharing;
using VornixSDK.Network.API.Protocol;

namespace Velmora.StartUp;

/// <summary>Answers what the account, the saved game and the downloads report, whatever scene the player is in. A level is not disturbed.</summary>
public sealed class GameController : StageletSingleton<GameController>
{
    private static StorageCommonData Saved => StorageManager.Instance.GetStorage<StorageDeco>().CommonData;

    /// <summary>Tells the player something, and goes back to the title when he has read it.</summary>
    internal static Showing BeginAnewAfter(string title, string message)
    {
        var notice = PopWindowBuilder.Pop(PopName.CommonDialogPanel, new CommonPanelData { title = title, message = message, displayCloseBtn = false });
        notice.When(DialogAnswer.Ok, BackToLoginPanel);
        return notice;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        ModuleCaller.ShowGameStartPanel = LevelEntry.Prepare;
        ModuleCaller.startLevel = static level => LevelsManager.Instance.StartLevel(level);
        ModuleCaller.getLevel = static () => MUserInfoManager.Instance.GetLevel();
        ModuleCaller.getChapter = static () => GlobalData.Instance.LastChapter;
        ModuleCaller.hideLoading = static () => ToastManager.Instance.HideLoadingTip2();
        GameBase.Instance.HomeMissing.Add(StartFailure.TellOnTheWayHome);
        var events = ClientCore.Announcements.EventManager.Instance;
        events.Subscribe<ProfileReplacedEvent>(OnProfileReplaced);
        events.Subscribe<NativeVersionChanged>(OnVersionChanged);
        events.Subscribe<DownloadFileEvent>(Report);
        events.Subscribe<LoginEvent>(static _ =>
        {
            Report(TessalyPos.ConnectedGameServer, "success");
            ActivityRequest.Instance.RequestActivityInfosFromServer(static () => { });
        });
        events.Subscribe<ProfileCreatedEvent>(static _ =>
            Report(TessalyPos.CreatePlayerAccountSuccessfully, TessalyCommon.Instance.m_Utils.IsFacebookLogin() ? "facebook" : "guest"));
        events.Subscribe<IapStepEvent>(static purchase => BIManager.Instance.SendCommonEvent(purchase.Detail));
        events.Subscribe<AdsCloseEvent>(static _ => TessalyCommon.Instance.m_BI.Ads_BI(TessalyPos.QuitAdsHalfWay, "video", 1));
        var other = new OtherMachine();
        EventManager.Subscribe(EventManagerType.WindowOpen, _ => other.checkProfileConflict());
    }

    protected override void OnStart() => StartRoutine(ReportStart());

    /// <summary>Before anything else, and so that the server hears of it first, the player's session begins.</summary>
    private static IEnumerator<Wait> ReportStart()
    {
        yield return Wait.Until(static () => StorageManager.Instance.Inited);
        _ = BIManager.Instance;
        yield return Wait.Frame;
        TessalyCommon.Instance.InvokeTessalyCommonPosEvent(TessalyPos.ClickIconAndStartGame);
        Report(TessalyPos.ShowSplash, (float)(Clock.UtcNow - RunningGame.Current.Host.StartTime).TotalSeconds);
    }

    /// <summary>Leads to the title, and leaves nothing in view of the game until now.</summary>
    private static void BackToLoginPanel()
    {
        // Lives that a window was about to show on their way to the counters are there at once.
        MLifeManager.Instance.ShowPresent();
        GlobalData.Instance.NeedShowLoginPanel = true;
        GameBase.Instance.SwitchScene(GameBase.Scenes.Home);
    }

    private static void Report(TessalyPos pos, object detail) =>
        TessalyCommon.Instance.m_BI.BIListening(new TessalyPosData { m_Pos = pos, m_Params = [detail] });

    private static void Report(DownloadFileEvent download)
    {
        BiEventDecoration.Types.GameEventType? type = download.stage switch
        {
            "start" => BiEventDecoration.Types.GameEventType.GameEventDownloadStart,
            "finish" => BiEventDecoration.Types.GameEventType.GameEventDownloadFinish,
            "failure" or "timeout" or "abort" => BiEventDecoration.Types.GameEventType.GameEventDownloadFailure,
            _ => null,
        };
        if (type is { } known)
        {
            string reason = download.stage is "timeout" or "abort" ? download.stage : "";
            string size = download.bytesDownloaded.ToString(CultureInfo.InvariantCulture);
            TessalyCommon.Instance.m_BI.DownloadFile_BI(known, download.name, size, reason);
        }
    }

    /// <summary>A reward waits in the mail for everybody who has a new version, once for each.</summary>
    private static void OnVersionChanged(NativeVersionChanged change)
    {
        string rewarded = Saved.RewardUpgradeVersionAndroid ?? "";
        if (UpdateChecker.isVersionUpGrade(change.OldVersion, change.NewVersion)
            && (rewarded.Length == 0 || UpdateChecker.isVersionUpGrade(rewarded, change.NewVersion)))
        {
            // Noted now, since he may take it on a machine with an older version.
            (Saved.HaveUpgradeRewardMail, Saved.RewardUpgradeVersionAndroid) = (true, change.NewVersion);
        }
    }

    /// <summary>A level that is left like this never ends. What it has cost, and the streak that was carried into it, belonged to the other game.</summary>
    private static void ForgetLevel()
    {
        MLifeManager.Instance.gameFailUsedEnergy = true;
        WinStreekMgr.Instance.lastStreakLevel = 0;
        GameTreasureMgr.Instance.IsTreasureMode = GameTreasureMgr.Instance.HasNews = false;
    }

    private static void OnProfileReplaced(ProfileReplacedEvent replaced)
    {
        LevelsManager.Instance.currLevelDesign = null;
        ForgetLevel();

        // Of a player who is forgotten neither settings nor rooms stay.
        TessalyCommon.Instance.m_Music.ReadSwitches();
        ShareBtnController.ForgetRooms();
        if (UIManager.Instance.GetOpenedWindow<UILoginController>() is { IsLeaving: false })
        {
            // Nothing of the other game has been seen yet.
            return;
        }

        if (replaced.clear)
        {
            BackToLoginPanel();
        }
        else
        {
            BeginAnewAfter("&key.UI_CHOOSE_PROFILE_Title_Success", "&key.UI_CHOOSE_PROFILE_Msg_Restored");
        }
    }
}
