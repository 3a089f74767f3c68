/*
 * Checks what a change to the stored records does to LocalVersion, which counts changes, and to
 * SyncForce, which marks those to be saved at once. The rows of the table run in order on one
 * storage, so later rows build on what earlier ones left behind. A second test checks that Clear
 * brings the storage back to the same JSON whatever was changed before.
 */
using Ostrel.Windowless;
using Velmora.ClientCore.Storage.Records;

namespace Velmora.Tests.ClientCore.Storage;

public sealed class ChangeTests : IDisposable
{
    private readonly WindowlessGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void EveryChangeIsCountedOnceAndTheImportantOnesAreSavedNow()
    {
        var storage = Saves.Load();
        // Strings are compared by value: the name put together at run time is another object with
        // the same text, and counts as no change.
        var common = storage.GetStorage<StorageCommon>();
        var deco = storage.GetStorage<StorageDeco>();
        // A refused Add or a write to a missing key throws and counts nothing, but removing a
        // missing key counts as an urgent change.
        var goods = storage.GetStorage<StorageTessalyCommonProtect>().Goods;
        // Through the rows the list goes from 3 1 2 to 1 2 3, then 4 2 3, so RemoveAll finds two
        // tips below 4. Moving a row changes these results.
        var tips = deco.CommonData.NewElementTipsCompleteList;
        (int Versions, bool IsUrgent, Action Change)[] rows =
        [
            (1, false, () => common.FacebookName = "Zoë"),
            (0, false, () => common.FacebookName = string.Concat("Zo", "ë")),
            (1, true, () => common.FacebookId = "5"),
            (1, true, () => deco.GuideData.IsFinished = ""),
            (0, false, () => deco.GuideData.IsFinished = ""),
            (1, false, () => deco.CommonData.FunnelData.ShowSplash = true),
            (1, false, () => common.Abtests.Add("levelTest", "b")),
            (0, false, () => common.Abtests["levelTest"] = "b"),
            (1, true, () => goods.Add("100", 3)),
            (0, false, () => Assert.Throws<ArgumentException>(() => goods.Add("100", 3))),
            (0, false, () => Assert.Throws<KeyNotFoundException>(() => goods["101"] = 3)),
            (1, true, () => Assert.False(goods.Remove("101"))),
            (1, true, () => tips.AddRange([3, 1, 2])),
            (1, true, () => tips.Sort((a, b) => a - b)),
            (0, false, () => tips[0] = 1),
            (1, true, () => tips[0] = 4),
            (1, true, () => Assert.False(tips.Remove(9))),
            (1, true, () => Assert.Equal(2, tips.RemoveAll(tip => tip < 4))),
            (1, true, tips.Clear),
            (1, false, () => deco.PiggyBankData.ActivityPlayCount++),
            (1, false, () => deco.PiggyBankData.ExchangeRewardsGroup.Add("1", 1)),
            (1, true, () => deco.OneTimePassData.ActivityPlayCount++),
            (1, true, () => deco.TaskData.AllTask.Add(new StorageMainTask())),
            (1, true, () => deco.TaskData.AllTask[0].ListRoomTask.Add(new StorageRoomTask())),
        ];
        // The flag is reset and the version noted before each change, so that an urgent row cannot
        // colour the next one.
        for (int i = 0; i < rows.Length; i++)
        {
            (ulong version, storage.SyncForce) = (storage.LocalVersion, false);
            rows[i].Change();
            // The row number stands on both sides so that a failure shows which row it was.
            Assert.Equal((i, (ulong)rows[i].Versions, rows[i].IsUrgent), (i, storage.LocalVersion - version, storage.SyncForce));
        }
    }

    [Fact]
    public void ClearingLeavesNothingBehind()
    {
        var storage = Saves.Load();
        // Cleared before it is written out, so both texts come from a storage that has just been
        // emptied.
        string empty = EmptyGame();
        // The changes cover a plain value, a dictionary, a list of records and a record within a
        // record.
        storage.GetStorage<StorageCommon>().Name = "Zoë";
        storage.GetStorage<StorageTessalyCommonProtect>().Goods.Add("100", 3);
        storage.GetStorage<StorageDeco>().TaskData.AllTask.Add(new StorageMainTask());
        storage.GetStorage<StorageDeco>().CommonData.FunnelData.ShowSplash = true;
        Assert.Equal(empty, EmptyGame());

        string EmptyGame()
        {
            storage.Clear();
            return storage.ToJson();
        }
    }
}
