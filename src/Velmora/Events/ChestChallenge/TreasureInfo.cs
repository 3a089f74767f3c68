using System.Globalization;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;

namespace Velmora.Events.ChestChallenge;

/// <summary>The player's chest task, as it is saved.</summary>
public sealed class TreasureInfo
{
    /// <summary>The levels of the task in their order.</summary>
    public int[] treasureLevels
    {
        get
        {
            int[] levels = new int[RandomLevelHelper.LevelCount];
            string[] parts = (Store.TreasureLevelstr ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries);
            for (int i = 0; i < Math.Min(parts.Length, levels.Length); i++)
            {
                levels[i] = int.TryParse(parts[i], CultureInfo.InvariantCulture, out int level) ? level : 0;
            }

            return levels;
        }
    }

    /// <summary>How many of them are won; the next one stands at that place.</summary>
    public int treasureLevelIndex
    {
        get => Store.TreasureLevelIndex;
        set => Store.TreasureLevelIndex = value;
    }

    public bool isOpenTreasureTask
    {
        get => Store.IsOpenTreasureTask == 1;
        set => Store.IsOpenTreasureTask = value ? 1 : 0;
    }

    /// <summary>Tasks that were finished.</summary>
    public int treasureTaskCount
    {
        get => Store.TreasureTaskCount;
        set => Store.TreasureTaskCount = value;
    }

    /// <summary>When the last task was started, on the player's clock; empty for never.</summary>
    public string LastOpenTreasuretime
    {
        get => Store.LastOpenTreasuretime ?? "";
        set => Store.LastOpenTreasuretime = value;
    }

    /// <summary>Whether the player has seen what is new.</summary>
    public bool isShowRedPoint
    {
        get => Store.IsShowRedPoint == 1;
        set => Store.IsShowRedPoint = value ? 1 : 0;
    }

    private static StorageTreasureData Store => StorageManager.Instance.GetStorage<StorageDeco>().TreasureData;

    public void RandomLevels() => Store.TreasureLevelstr = string.Join(',', RandomLevelHelper.Instance.RandomLevels());

    /// <param name="chest">1 to 3.</param>
    public bool IsCollected(int chest) => chest switch
    {
        1 => Store.IsCollectTreasure1,
        2 => Store.IsCollectTreasure2,
        _ => Store.IsCollectTreasure3,
    } == 1;

    public void SetCollected(int chest, bool isCollected)
    {
        int value = isCollected ? 1 : 0;
        switch (chest)
        {
            case 1:
                Store.IsCollectTreasure1 = value;
                break;
            case 2:
                Store.IsCollectTreasure2 = value;
                break;
            default:
                Store.IsCollectTreasure3 = value;
                break;
        }
    }
}
