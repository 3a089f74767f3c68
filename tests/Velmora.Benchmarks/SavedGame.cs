/*
 * Adds 30 chapters with ten room tasks each, and ten kinds of goods, to the storage it is handed,
 * so that saving and uploading are measured on a game of the same size in each run.
 */
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;

namespace Velmora.Benchmarks;

/// <summary>That of somebody who has furnished 300 things.</summary>
internal static class SavedGame
{
    public static void FillIn(StorageManager storage)
    {
        for (int chapter = 0; chapter < 30; chapter++)
        {
            var tasks = new StorageMainTask { MainTaskID = 1001 + chapter, MainTaskState = 2, IsDialogueShow = 1 };
            for (int i = 0; i < 10; i++)
            {
                // The hundred per chapter keeps ids apart: chapter 0 has 100401 to 100410, chapter
                // 1 has 100501 to 100510.
                tasks.ListRoomTask.Add(new StorageRoomTask { RoomTaskID = 100401 + chapter * 100 + i, TaskState = 2, TaskSpriteID = 3 });
            }

            storage.GetStorage<StorageDeco>().TaskData.AllTask.Add(tasks);
        }

        foreach (int id in (int[])[1, 2, 3, 100, 101, 102, 200, 201, 202, 203])
        {
            storage.GetStorage<StorageTessalyCommonProtect>().Goods.Add($"{id}", id);
        }
    }
}
