using Ostrel.Windowless;
using Velmora.AppShell.SceneSwitch;
using Velmora.ClientCore.Config;
using Velmora.Decoration.Chapters;
using Velmora.Tests.AppShell;

namespace Velmora.Tests.Economy;

/// <summary>The home screen for tests of what reaches the player there.</summary>
internal static class FirstRoom
{
    /// <summary>Into a room in which all has been said, or all but its first talk.</summary>
    public static void Enter(WindowlessGame game, bool isTold = true)
    {
        int room = Global.GetFirstChapterID();
        LocalDataBaseMamager.Instance.SaveMainTaskData(room, ChapterState.PLAY_STATE_PLAYING);
        if (isTold)
        {
            LocalDataBaseMamager.Instance.SetMainTaskDialogueState(room);
        }

        foreach (var step in TableManager.Instance.GetTable<TableGuide>())
        {
            LocalDataBaseMamager.Instance.SetGuideData($"{step.id}");
        }

        GlobalData.Instance.LastChapter = room;
        GameBase.Instance.SwitchScene(GameBase.Scenes.Home);
        game.RunUntil(static () => WindowGame.Shown == "UIMain" && !GameBase.Instance.IsSwitching);
        game.Run(1.5);
    }
}
