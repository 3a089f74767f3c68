using Ostrel.Routines;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;
using Velmora.Economy.Lives;
using Velmora.Economy.Wallet;
using Velmora.Events.ChestChallenge;
using Velmora.Net.Downloads;

namespace Velmora.Decoration.Chapters;

/// <content>The ways into a room, and from there into a level.</content>
public static partial class Global
{
    public const string HomeWindow = "UIMain";
    public const string FrontDoorWindow = "UILogin";

    /// <summary>
    /// The chapter that is being furnished or can be unlocked; the first one for who has never played. When all are finished, or a newer version of the
    /// game has led the player further, it is the last one that has a room.
    /// </summary>
    public static int PresentChapter => !GlobalData.Instance.storageDeco.NotFirstPlay ? GetFirstChapterID()
        : LocalDataBaseMamager.Instance.GetNowMainTaskID() is var now && GetChapterIndex(now) >= 0 ? now
        : GlobalData.Instance.ListTableMainTask.LastOrDefault(static chapter => chapter.id != UNINITILIZE_ROOM_ID)?.id ?? 0;

    /// <summary>Whether the player has won the last level that there is.</summary>
    public static bool HasWonAllLevels => MUserInfoManager.Instance.GetLevel() > (StoreManager.Instance.getLastGameConfig()?.levelMax ?? int.MaxValue);

    /// <summary>Until the title has gone, behind which the first screen opens. Only then is the player told anything at home.</summary>
    public static Wait UntilTitleHasGone => Wait.Until(static () => UIManager.Instance.GetUIWindow<UIWindow>(FrontDoorWindow) == null);

    /// <summary>Goes to the room of a chapter; one that can be unlocked is open from then on. Whoever comes from that room finds it as he left it.</summary>
    public static void EnterChapter(int chapterID)
    {
        if (!BackGroundDownloadHelper.Instance.hasDownload(chapterID))
        {
            // That window brings the rooms, and leads here again.
            var chapter = new InitBundle().PutInt(InitBundle.chapterID, chapterID).PutString(InitBundle.fromTag, "1");
            UIManager.Instance.OpenWindow("UIGameLoad", UIWindowType.Normal, chapter);
            return;
        }

        if (LocalDataBaseMamager.Instance.GetMainTaskState(chapterID) == ChapterState.PLAY_STATE_OTHER)
        {
            Open(chapterID);
        }

        if (chapterID == GlobalData.Instance.LastChapter && UIManager.Instance.GetUIWindow<UIWindow>(HomeWindow) != null)
        {
            EnterChapterNoNeedLoading();
            return;
        }

        GlobalData.Instance.LastChapter = chapterID;
        GameBase.Instance.SwitchScene(GameBase.Scenes.Home);
    }

    /// <summary>Opens the home screen with the chapter that was chosen last. Its room has to be there already.</summary>
    public static void EnterChapterNoNeedLoading() => UIManager.Instance.OpenWindow(HomeWindow, UIWindowType.Fixed);

    /// <summary>
    /// Chooses the room to which a start leads: the one whose reward is still owed, else the present one. None is chosen, and the list of
    /// chapters comes first, for who hasn't found the way into the first room yet, when a chapter waits to be unlocked, and when all are finished.
    /// </summary>
    public static void ChooseFirstVisit()
    {
        int due = ChapterReward.Due, present = PresentChapter;
        bool isKnown = GlobalData.Instance.storageDeco.CommonData.HasFirstLead != 0
            && LocalDataBaseMamager.Instance.GetNowMainTaskID() != 0
            && LocalDataBaseMamager.Instance.GetMainTaskState(present) != ChapterState.PLAY_STATE_OTHER
            && WillShowGuideID(present) != FirstGuide;
        GlobalData.Instance.LastChapter = due != 0 ? due : isKnown ? present : 0;
    }

    /// <summary>Ends a tour of the room, if there is one.</summary>
    public static void DoShowHouseStop() => UIManager.Instance.CloseWindow(nameof(PopName.UIShowHousePanel), destroy: true);

    /// <summary>Goes on with the player's next level, if he has a life for it.</summary>
    public static void GoToMatch()
    {
        TessalyCommon.Instance.m_Music.PlaySound(TessalyCommonConst.OpenPanel_Sound_ID);
        GameTreasureMgr.Instance.IsTreasureMode = false;
        if (HasWonAllLevels)
        {
            TessalyCommon.Instance.m_UI.ShowToBeContinueUI();
        }
        else if (MUserInfoManager.Instance.GetEnergys() > 0 || MLifeManager.Instance.InfiniteLife())
        {
            ModuleCaller.ShowGameStartPanel?.Invoke();
        }
        else
        {
            TessalyCommon.Instance.m_UI.ShowAddStrengthUI();
        }
    }
}
