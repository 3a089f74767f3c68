/*
 * Developer commands that win the running level or move the player to another level or chapter.
 * Level numbers below 1 are ignored.
 */
using Ostrel.Scenes;
using Velmora.Decoration.ChapterList;
using Velmora.Decoration.Chapters;
using Velmora.Economy.Wallet;
using Velmora.Events.ChestChallenge;
using Velmora.Level.Rules;

namespace Velmora.DebugTools.Commands;

internal static class LevelCommands
{
    /// <summary>
    /// Does nothing when no LevelRule is found, as outside a level.
    /// </summary>
    public static void Win() => SceneLoader.FindAll<LevelRule>().FirstOrDefault()?.WinAtOnce();

    public static void SetLevel(int level)
    {
        if (level >= 1)
        {
            MUserInfoManager.Instance.SetLevel(level);
        }
    }

    public static void SetChestLevel(int level)
    {
        if (level >= 1)
        {
            // The field counts from 1 and the manager from 0, so 5 is passed on as 4.
            GameTreasureMgr.Instance.SetTreasureLevel(level - 1);
        }
    }

    public static void OpenChapter(int chapter) => LocalDataBaseMamager.Instance.SaveMainTaskData(chapter, ChapterState.PLAY_STATE_PLAYING);

    /// <summary>The list of chapters, from which this is done, shows it at once.</summary>
    public static void FinishChapters(int last)
    {
        Global.DebugSetChapterFinished(last);
        UIChapterSelectController.Open();
    }
}
