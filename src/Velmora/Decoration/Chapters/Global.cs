using Velmora.AppShell.Positions;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.ClientCore.Utilities;
using Velmora.Economy.Wallet;

namespace Velmora.Decoration.Chapters;

/// <summary>The story from room to room: which chapters there are, which one is open, and what a new player begins with.</summary>
public static partial class Global
{
    /// <summary>The chapter that only says that no more rooms are ready.</summary>
    public const int UNINITILIZE_ROOM_ID = 9999;

    public static int GetFirstChapterID() => TableManager.Instance.GetTableByID<TableNewUser>(1)?.main_task ?? 0;

    public static int GetNextMainTaskID(int id) => TableManager.Instance.GetTableByID<TableMainTask>(id)?.Task_Next_ID ?? 0;

    /// <summary>The chapter before; 0 when there is none.</summary>
    public static int GetLastChapter(int id) => GlobalData.Instance.ListTableMainTask.FirstOrDefault(chapter => chapter.Task_Next_ID == id)?.id ?? 0;

    public static int GetChapterIndex(int id)
    {
        var chapters = GlobalData.Instance.ListTableMainTask;
        return Enumerable.Range(0, chapters.Count).Where(i => chapters[i].id == id).FirstOrDefault(-1);
    }

    /// <summary>The chapters, each followed by the one that it names.</summary>
    public static IReadOnlyList<TableMainTask> GetListTableMainTask()
    {
        var chapters = new List<TableMainTask>();
        for (int id = GetFirstChapterID(); id != 0 && !chapters.Exists(chapter => chapter.id == id); id = GetNextMainTaskID(id))
        {
            if (TableManager.Instance.GetTableByID<TableMainTask>(id) is not { } chapter)
            {
                break;
            }

            chapters.Add(chapter);
        }

        return chapters;
    }

    /// <summary>Begins or completes the saved chapters, also when an update has brought new ones, and gives a new player what he starts with, once.</summary>
    public static void SetInitData() => StorageManager.Instance.WithoutPlayer(static () =>
    {
        SetMainTask();
        if (GlobalData.Instance.storageDeco.NotFirstPlay || TableManager.Instance.GetTableByID<TableNewUser>(1) is not { } start)
        {
            return;
        }

        MUserInfoManager.Instance.AddCash(start.cash, TessalyPos.CreateGot);
        MUserInfoManager.Instance.AddEnergy(start.energy, TessalyPos.CreateGot);
        MUserInfoManager.Instance.AddCoin(start.coin, TessalyPos.CreateGot);
        GlobalData.Instance.storageDeco.NotFirstPlay = true;
    });

    public static void SetMainTask()
    {
        var saved = GlobalData.Instance.storageDeco.TaskData.AllTask;
        foreach (var chapter in GlobalData.Instance.ListTableMainTask)
        {
            bool canOpen = chapter.id != UNINITILIZE_ROOM_ID
                && LocalDataBaseMamager.Instance.GetMainTaskState(GetLastChapter(chapter.id)) == ChapterState.PLAY_STATE_FINISH;
            if (LocalDataBaseMamager.Instance.TryGet(chapter.id) is { } known)
            {
                CompleteSpots(known, chapter);
                Repair(known, canOpen);
                continue;
            }

            var begun = new StorageMainTask
            {
                MainTaskID = chapter.id,
                MainTaskState = chapter.id == GetFirstChapterID() ? ChapterState.PLAY_STATE_PLAYING
                    : canOpen ? ChapterState.PLAY_STATE_OTHER
                    : ChapterState.PLAY_STATE_INIT,
            };
            CompleteSpots(begun, chapter);
            saved.Add(begun);
        }
    }

    /// <summary>Adds the spots that are new, and lets those be bought that come first or follow on one that is furnished.</summary>
    private static void CompleteSpots(StorageMainTask saved, TableMainTask chapter)
    {
        var rows = GetRoomTasks(chapter.id).ToList();
        var known = saved.ListRoomTask.ToLookup(static task => task.RoomTaskID);
        var open = rows.Where(row => known[row.id].Any(static task => task.TaskState == RoomTaskState.Finished))
            .SelectMany(static row => ToIds(row.Task_Next_ID))
            .Append(chapter.Room_Task_ID)
            .ToHashSet();
        foreach (var row in rows)
        {
            int state = open.Contains(row.id) ? RoomTaskState.Available : RoomTaskState.Locked;
            if (known[row.id].FirstOrDefault() is not { } task)
            {
                saved.ListRoomTask.Add(new StorageRoomTask { RoomTaskID = row.id, TaskState = state });
            }
            else if (task.TaskState == RoomTaskState.Locked && state != RoomTaskState.Locked)
            {
                task.TaskState = state;
            }
        }
    }

    /// <summary>An update may have taken away what was still to be furnished, or brought a chapter after the last one.</summary>
    private static void Repair(StorageMainTask chapter, bool canOpen)
    {
        bool isOpen = chapter.MainTaskState is ChapterState.PLAY_STATE_PLAYING or ChapterState.PLAY_STATE_OTHER;
        if (isOpen && TaskManager.GetRoomTaskCount(chapter.MainTaskID) == 0 && GetRoomTasks(chapter.MainTaskID).Any())
        {
            TaskManager.SetMainTaskState(chapter.MainTaskID);
        }
        else if (chapter.MainTaskState == ChapterState.PLAY_STATE_INIT && canOpen)
        {
            chapter.MainTaskState = ChapterState.PLAY_STATE_OTHER;
        }
    }

    /// <summary>What is to be furnished in a chapter, in the table's order.</summary>
    public static IEnumerable<TableRoomTask> GetRoomTasks(int chapterID) =>
        TableManager.Instance.GetTable<TableRoomTask>().Where(task => task.Task_Main_ID == chapterID);

    /// <summary>The room in which a chapter plays; null when it has none.</summary>
    public static TableRoom? GetTableRoom(int chapterID)
    {
        int known = (LocalDataBaseMamager.Instance.TryGet(chapterID) ?? GlobalData.Instance.storageDeco.TaskData.AllTask.LastOrDefault())?.MainTaskID ?? 0;
        var rows = GetRoomTasks(known).ToList();
        var row = rows.Find(row => TaskManager.GetTriggerState(known, row.id) == RoomTaskState.Available) ?? rows.LastOrDefault();
        return row == null ? null : TableManager.Instance.GetTableByID<TableRoom>(row.Task_Room);
    }

    public static int GetRoomIdFromChapterID(int chapterId) => GetRoomTasks(chapterId).FirstOrDefault()?.Task_Room ?? 0;

    public static int GetChapterIdFromRoomID(int roomID) =>
        TableManager.Instance.GetTable<TableRoomTask>().FirstOrDefault(task => task.Task_Room == roomID)?.Task_Main_ID ?? 0;

    /// <summary>Whether anything has been furnished there yet.</summary>
    public static bool IsFinishOverOne(int chapterID) =>
        (LocalDataBaseMamager.Instance.TryGet(chapterID) ?? GlobalData.Instance.storageDeco.TaskData.AllTask.LastOrDefault())
        ?.ListRoomTask.Any(static task => task.TaskState == RoomTaskState.Finished) ?? false;

    /// <summary>How much the player has of what furniture costs.</summary>
    public static int GetHuoBiCount(Currency type) => type switch
    {
        Currency.Coin => MUserInfoManager.Instance.GetCoins(),
        Currency.Strength => MUserInfoManager.Instance.GetEnergys(),
        Currency.Cash => MUserInfoManager.Instance.GetCashs(),
        _ => 0,
    };

    /// <summary>Furnishes everything up to the end of a chapter, each spot in its first style.</summary>
    public static void DebugSetChapterFinished(int chapterID)
    {
        foreach (var chapter in GlobalData.Instance.storageDeco.TaskData.AllTask.Where(static chapter => chapter.MainTaskID != UNINITILIZE_ROOM_ID))
        {
            if (chapter.MainTaskState != ChapterState.PLAY_STATE_FINISH)
            {
                foreach (var task in chapter.ListRoomTask.Where(static task => task.TaskState != RoomTaskState.Finished))
                {
                    task.TaskSpriteID = GetStyles(task.RoomTaskID).FirstOrDefault()?.id ?? 0;
                    task.TaskState = RoomTaskState.Finished;
                }

                Finish(chapter.MainTaskID);
                chapter.IsDialogueShow = 1;
            }

            if (chapter.MainTaskID == chapterID)
            {
                break;
            }
        }

        GlobalData.Instance.storageDeco.CommonData.HasFirstLead = 1;
        LocalDataBaseMamager.Instance.SetGuideData("9999");
    }

    /// <summary>The styles of a spot, in the order in which they are offered.</summary>
    public static IEnumerable<TableRoomItemStyleResource> GetStyles(int spot) =>
        from id in ToIds(TableManager.Instance.GetTableByID<TableRoomItem>(spot)?.Room_Item_Style_ID)
        let style = TableManager.Instance.GetTableByID<TableRoomItemStyleResource>(id)
        where style != null
        select style;

    /// <summary>The player can furnish it from now on. He has done nothing for that yet.</summary>
    internal static void Open(int chapterID) => StorageManager.Instance.WithoutPlayer(
        () => LocalDataBaseMamager.Instance.SaveMainTaskData(chapterID, ChapterState.PLAY_STATE_PLAYING));

    /// <summary>The chapter is done, and the next one can be unlocked.</summary>
    internal static void Finish(int chapterID)
    {
        LocalDataBaseMamager.Instance.SaveMainTaskData(chapterID, ChapterState.PLAY_STATE_FINISH);
        if (GetNextMainTaskID(chapterID) is var next and not UNINITILIZE_ROOM_ID)
        {
            LocalDataBaseMamager.Instance.SaveMainTaskData(next, ChapterState.PLAY_STATE_OTHER);
        }
    }

    /// <summary>Numbers with commas between them; what is no number is left out.</summary>
    internal static IEnumerable<int> ToIds(string? list) =>
        (list ?? "").Split(',').Select(Utils.StrToInt).Where(static id => id != 0);
}
