using Ostrel.Scenes;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;
using Velmora.Decoration.ChapterList;
using Velmora.Decoration.Chapters;
using Velmora.Decoration.Rooms;
using Velmora.Net.Downloads;

namespace Velmora.Decoration.Home;

/// <summary>Begins a visit at home, each time the scene is entered.</summary>
public sealed class GameManager : StageletBehaviour
{
    /// <summary>Has the room in which the player will arrive lit and drawn, while he still looks at what covers it.</summary>
    public static void PrepareRoom(RoomView covered)
    {
        ChooseRoom();
        covered.Room = KnownRoom.Instance.Enter(GlobalData.Instance.LastChapter is var chosen and not 0 ? chosen : Global.PresentChapter)?.Furnished;
    }

    /// <summary>Has the loading window bring the room in which the player will arrive, if that isn't here. From there he gets in by himself.</summary>
    /// <returns>Whether it was missing.</returns>
    public static bool TryFetchRoom()
    {
        ChooseRoom();
        int chapter = GlobalData.Instance.LastChapter;
        if (chapter == 0 || BackGroundDownloadHelper.Instance.hasDownload(chapter))
        {
            return false;
        }

        Global.EnterChapter(chapter);
        return true;
    }

    /// <summary>Leads into the room that was chosen, or to the list of chapters.</summary>
    /// <returns>Whether that could be opened.</returns>
    public static bool Enter()
    {
        ChooseRoom();
        if (GlobalData.Instance.LastChapter != 0)
        {
            Global.EnterChapterNoNeedLoading();
            return UIManager.Instance.GetOpenedWindow<UIMainController>() != null;
        }

        UIChapterSelectController.Open();
        return UIManager.Instance.GetOpenedWindow<UIChapterSelectController>() != null;
    }

    protected override void OnCreate()
    {
        TessalyCommon.Instance.m_Music.PlayMusic(TessalyCommonConst.Decoration_BGM_ID);
        if (GlobalData.Instance.NeedShowLoginPanel)
        {
            GlobalData.Instance.NeedShowLoginPanel = false;
            UIManager.Instance.OpenWindow(Global.FrontDoorWindow, UIWindowType.Fixed);
        }
        else if (!Enter())
        {
            ModuleCaller.HideLoading();
            GameBase.Instance.HomeMissing.Call();
        }
    }

    private static void ChooseRoom()
    {
        Global.SetInitData();
        if (GlobalData.Instance.LastChapter == 0)
        {
            Global.ChooseFirstVisit();
        }
    }
}
