using Ostrel.Hosting;
using Ostrel.Scenes;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Economy.Wallet;

namespace Velmora.Decoration.Chapters;

/// <summary>The rules of furnishing: what a purchase costs, what it opens, and when a room is done.</summary>
public sealed class TaskManager
{
    private const string Placing = "Finish_Decoration_Bycoin Finisg_Decoration_Bycoupon";
    private const string Clearing = "Remove_Decoration_Bycoin Remove_Decoration_Bycoupon";

    private IFurnishingScreen? screen;

    /// <summary>Hears what comes of a purchase, while it is open.</summary>
    [Living]
    public IFurnishingScreen? Screen
    {
        get => screen.Alive();
        set => screen = value;
    }

    public static StorageRoomTask? GetRoomTaskData(int chapterID, int roomTaskID) =>
        LocalDataBaseMamager.Instance.TryGet(chapterID)?.ListRoomTask.FirstOrDefault(task => task.RoomTaskID == roomTaskID);

    /// <summary>How many spots of a chapter are still to be furnished. The saved game may have more of them than the tables, since an update.</summary>
    public static int GetRoomTaskCount(int chapterID) =>
        Global.GetRoomTasks(chapterID).Count(task => GetTriggerState(chapterID, task.id) != RoomTaskState.Finished);

    /// <summary>How a spot stands; what is no spot of the chapter counts as locked.</summary>
    public static int GetTriggerState(int chapterID, int triggerID) => GetRoomTaskData(chapterID, triggerID)?.TaskState ?? RoomTaskState.Locked;

    /// <summary>The player has chosen a style. On a spot that is furnished already a change costs nothing.</summary>
    /// <param name="triggerBehaviour">What happens there.</param>
    /// <param name="chapterID">The chapter that is shown.</param>
    /// <param name="triggerID">The spot.</param>
    /// <param name="resID">The style.</param>
    /// <param name="decisionTimes">How many styles were looked at.</param>
    /// <returns>Whether the style stands there now.</returns>
    public bool CheckFinishStatus(TriggerBehaviour triggerBehaviour, int chapterID, int triggerID, int resID, int decisionTimes)
    {
        if (TableManager.Instance.GetTable<TableRoomTask>().FirstOrDefault(task => task.Task_Type_Conf == triggerID) is not { } row
            || GetRoomTaskData(chapterID, row.id) is not { } saved)
        {
            return false;
        }

        if (saved.TaskState == RoomTaskState.Finished)
        {
            Change(chapterID, saved, resID, decisionTimes);
            return true;
        }

        return saved.TaskState == RoomTaskState.Available && Buy(triggerBehaviour, chapterID, row, saved, resID, decisionTimes);
    }

    private static void Play(int sound) => TessalyCommon.Instance.m_Music.PlaySound(sound);

    /// <summary>What is free can be had without the wallet, which refuses to take nothing.</summary>
    private static bool Pay(TableRoomItem item, int triggerID, int resID) => item.Room_Item_Coupon_Price == 0 || MUserInfoManager.Instance.ConsumeGoods(
        (int)GetCurrency(item),
        item.Room_Item_Coupon_Price,
        new TessalyPosData { m_Pos = TessalyPos.BuyFurnituresCostCash, m_Params = [triggerID, resID] });

    internal static Currency GetCurrency(TableRoomItem item) =>
        int.TryParse(item.Room_Item_Coupon_Type, out int type) ? (Currency)type : Currency.Cash;

    private void Change(int chapterID, StorageRoomTask saved, int resID, int decisionTimes)
    {
        saved.TaskSpriteID = resID;
        Screen?.TaskFinishShowDialogueUI(0);
        int changes = RoomVisit.CountOn(GlobalData.Instance.storageDeco.CommonData.ItemChangeTime, saved.RoomTaskID);
        RoomVisit.Report(TessalyPos.ChangeStyle, chapterID, saved.RoomTaskID, resID, decisionTimes, changes);
        Play(TessalyCommonConst.Finsh_Decoration_Sound_ID);
        Screen?.BtnCloseSelectClick(false);
    }

    private bool Buy(TriggerBehaviour behaviour, int chapterID, TableRoomTask row, StorageRoomTask saved, int resID, int decisionTimes)
    {
        // An update may have brought another piece to a room that was done: that ends no second time.
        bool wasDone = LocalDataBaseMamager.Instance.GetMainTaskState(chapterID) == ChapterState.PLAY_STATE_FINISH;
        if (TableManager.Instance.GetTableByID<TableRoomItem>(row.id) is not { } item)
        {
            Log.Error($"The spot {row.id} has no price.");
            return false;
        }

        if (Global.GetHuoBiCount(GetCurrency(item)) < item.Room_Item_Coupon_Price)
        {
            PopWindowBuilder.Pop(PopName.GameNocashPanel);
            Screen?.BtnCloseSelectClick(true);
            return false;
        }

        Play(TessalyCommonConst.Finsh_Decoration_Sound_ID);
        if (behaviour == TriggerBehaviour.PutOut)
        {
            Play(TessalyCommonConst.Brush_Sound_ID);
        }

        // Paid first: nothing may stand there that the wallet has refused.
        bool isPaid = false, isDone = false;
        List<TableRoomTask> opened = [];
        StorageManager.Instance.SaveTogether(() =>
        {
            isPaid = (behaviour == TriggerBehaviour.PutInt ? Placing : Clearing).Split(' ').Contains(row.Task_Type) && Pay(item, row.id, resID);
            if (isPaid)
            {
                (saved.TaskState, saved.TaskSpriteID) = (RoomTaskState.Finished, resID);
                opened = Open(chapterID, row);
                isDone = GetRoomTaskCount(chapterID) == 0;
            }

            if (isDone)
            {
                SetMainTaskState(chapterID);
            }
        });
        if (!isPaid)
        {
            return false;
        }

        RoomVisit.Report(TessalyPos.FirstTimeBuyDecoStyle, chapterID, row.id, resID, decisionTimes);
        Screen?.SetTitleBarData();
        Screen?.DestroyTriggerIcon(row.id);
        for (int i = 0; i < opened.Count; i++)
        {
            Screen?.CreateActiveTriggerIcon(opened[i], i);
        }

        if (isDone && !wasDone)
        {
            Screen?.IsChapterFinish();
            Play(TessalyCommonConst.OpenPanel_Sound_ID);
        }

        Screen?.TaskFinishShowDialogueUI(row.Task_Fin_Dialogue);
        Screen?.BtnCloseSelectClick(false);
        return true;
    }

    /// <summary>Lets the spots be bought that follow one. None that is furnished becomes new again.</summary>
    private static List<TableRoomTask> Open(int chapterID, TableRoomTask row)
    {
        var opened = new List<TableRoomTask>();
        foreach (int id in Global.ToIds(row.Task_Next_ID))
        {
            if (TableManager.Instance.GetTableByID<TableRoomTask>(id) is { } next
                && GetRoomTaskData(chapterID, id) is { TaskState: not RoomTaskState.Finished } saved)
            {
                saved.TaskState = RoomTaskState.Available;
                opened.Add(next);
            }
        }

        return opened;
    }

    /// <summary>Nothing is left to be furnished. What was done before stays so.</summary>
    internal static void SetMainTaskState(int chapterID)
    {
        if (LocalDataBaseMamager.Instance.GetMainTaskState(chapterID) == ChapterState.PLAY_STATE_FINISH)
        {
            return;
        }

        StorageManager.Instance.GetStorage<StorageTessalyCommonProtect>().MaxChapter++;
        Global.Finish(chapterID);
        ChapterReward.SetDue(chapterID);
    }
}
