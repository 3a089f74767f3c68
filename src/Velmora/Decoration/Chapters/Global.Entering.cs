using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;
using Velmora.Economy.Lives;
using Velmora.Economy.Wallet;

namespace Velmora.Decoration.Chapters;

/// <content>The ways into a room, and from there into a level.</content>
public static partial class Global
{
    public const string HomeWindow = "UIMain";

    /// <summary>Goes to the room of a chapter. One that can be unlocked is open from then on.</summary>
    public static void EnterChapter(int chapterID)
    {
        ChooseChapter(chapterID);
        GameBase.Instance.SwitchScene(GameBase.Scenes.Home);
    }

    /// <summary>Opens the home screen with the chapter that was chosen last. Its room has to be there already.</summary>
    public static void EnterChapterNoNeedLoading() => UIManager.Instance.OpenWindow(HomeWindow, UIWindowType.Fixed);

    /// <summary>Lets the next visit be to the room that is being furnished; when all are finished, to the last one.</summary>
    public static void ChoosePresentChapter() => ChooseChapter(LocalDataBaseMamager.Instance.GetNowMainTaskID() is var now and not 0
        ? now
        : GlobalData.Instance.ListTableMainTask.LastOrDefault(static chapter => chapter.id != UNINITILIZE_ROOM_ID)?.id ?? 0);

    /// <summary>Goes on with the player's next level, if he has a life for it.</summary>
    public static void GoToMatch()
    {
        TessalyCommon.Instance.m_Music.PlaySound(TessalyCommonConst.OpenPanel_Sound_ID);
        int level = MUserInfoManager.Instance.GetLevel();
        if (level > (StoreManager.Instance.getLastGameConfig()?.levelMax ?? int.MaxValue))
        {
            TessalyCommon.Instance.m_UI.ShowToBeContinueUI();
        }
        else if (MUserInfoManager.Instance.GetEnergys() > 0 || MLifeManager.Instance.InfiniteLife())
        {
            GlobalData.Instance.g_I_LastLevel = level;
            ModuleCaller.ShowGameStartPanel?.Invoke();
        }
        else
        {
            TessalyCommon.Instance.m_UI.ShowAddStrengthUI();
        }
    }

    private static void ChooseChapter(int chapterID)
    {
        GlobalData.Instance.LastChapter = chapterID;
        if (LocalDataBaseMamager.Instance.GetMainTaskState(chapterID) == ChapterState.PLAY_STATE_OTHER)
        {
            LocalDataBaseMamager.Instance.SaveMainTaskData(chapterID, ChapterState.PLAY_STATE_PLAYING);
        }
    }
}
