using Velmora.ClientCore.Config;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;

namespace Velmora.Decoration.Chapters;

/// <summary>
/// What a finished chapter brings. It is owed from the last purchase on, though the player gets it only after the talks and the tour. The debt
/// stands in the saved game and leaves it in the same save that brings the reward.
/// </summary>
public static class ChapterReward
{
    /// <summary>The chapter whose reward is still owed; 0 for none. One that only a newer version knows waits for that.</summary>
    public static int Due => TableManager.Instance.GetTableByID<TableMainTask>(Saved.RewardDue)?.id ?? 0;

    private static StorageTaskData Saved => StorageManager.Instance.GetStorage<StorageDeco>().TaskData;

    public static void SetDue(int chapterID) => Saved.RewardDue = chapterID;

    /// <summary>Pays what is owed, once.</summary>
    public static void Pay(Action give) => StorageManager.Instance.SaveTogether(() =>
    {
        Saved.RewardDue = 0;
        give();
    });
}
