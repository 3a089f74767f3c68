/*
 * Fills the singletons of wallet, storage and events with the state of a long-standing player,
 * without starting a level or opening a window. Furnish sets level, goods, guide steps and the
 * furniture of the first chapter; JoinEvents adds progress in the win streak and the medal pass.
 * Both draw from the Random passed in, so the same seed gives the same draws only while their
 * number and order stay as they are.
 */
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Decoration.Chapters;
using Velmora.Economy.Wallet;
using Velmora.Events.MedalPass;
using Velmora.Events.WinStreak;

namespace Velmora.Tests.Interruptions;

/// <summary>The saved game of somebody who has played for weeks.</summary>
internal static class SeasonedPlayer
{
    /// <summary>His first room lacks little, and he has some of everything.</summary>
    public static void Furnish(Random random)
    {
        Global.SetInitData();
        var wallet = MUserInfoManager.Instance;
        // One draw in six puts him one level past the last that is configured; otherwise he is at
        // 5 to 59, as the upper bound is exclusive.
        wallet.SetLevel(random.Next(6) == 0 ? StoreManager.Instance.getLastGameConfig()!.levelMax + 1 : random.Next(5, 60));
        foreach (int goods in (int[])[GoodsId.Rocket, GoodsId.Bomb, GoodsId.ColourBomb, GoodsId.Hammer, GoodsId.Row, GoodsId.Column, GoodsId.BigBomb])
        {
            wallet.SetGoodsCount(goods, random.Next(4));
        }

        wallet.SetGoodsCount(GoodsId.Life, random.Next(6));
        wallet.SetGoodsCount(GoodsId.Coin, random.Next(3) * 3000);
        wallet.SetGoodsCount(GoodsId.Cash, random.Next(200));
        var saved = StorageManager.Instance.GetStorage<StorageDeco>().CommonData;
        saved.HasFirstLead = 1;
        foreach (var step in TableManager.Instance.GetTable<TableGuide>())
        {
            LocalDataBaseMamager.Instance.SetGuideData($"{step.id}");
        }

        int chapter = Global.GetFirstChapterID();
        LocalDataBaseMamager.Instance.SetMainTaskDialogueState(chapter);
        // One to three tasks at the end of the list stay open.
        int[] last = [.. Global.GetRoomTasks(chapter).TakeLast(random.Next(1, 4)).Select(static task => task.id)];
        foreach (var task in LocalDataBaseMamager.Instance.TryGet(chapter)!.ListRoomTask.Where(task => !last.Contains(task.RoomTaskID)))
        {
            (task.TaskState, task.TaskSpriteID) = (RoomTaskState.Finished, Global.GetStyles(task.RoomTaskID).First().id);
        }

        Global.SetMainTask();
    }

    /// <summary>He has won something in all events that run.</summary>
    public static void JoinEvents(Random random)
    {
        var (streak, pass) = (WinStreekMgr.Instance, OneTimePassMgr.Instance);
        if (streak.needShowOpenPanel())
        {
            streak.m_WinStreekInfo.IsShowOpenPanel = true;
            streak.ActiveWinStreek();
            streak.m_WinStreekInfo.WinStreekLevel = random.Next(4);
        }

        pass.ActiveOrEnd();
        // Medals are only given once the call above has left a pass running.
        if (pass.isActiveStart())
        {
            pass.m_OneTimePassInfo.RewardTotalCount = random.Next(200);
        }
    }
}
