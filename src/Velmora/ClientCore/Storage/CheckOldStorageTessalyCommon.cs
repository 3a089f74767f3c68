using System.Globalization;
using Ostrel.Hosting;
using Velmora.ClientCore.Storage.Records;

namespace Velmora.ClientCore.Storage;

/// <summary>Brings a saved game of an older version up to date, once.</summary>
public static class CheckOldStorageTessalyCommon
{
    /// <summary>Versions of phones of the other make end with at most this number.</summary>
    private const int LastIosPart = 10;

    /// <summary>Called when a saved game has been read, wherever it comes from. A mistake changes nothing, and the next start tries again.</summary>
    public static void CheckStorage()
    {
        foreach (var step in (Action[])[CheckOldStorage, CheckOldVersionNumber])
        {
            try
            {
                StorageManager.Instance.WithoutPlayer(step);
            }
            catch (Exception error)
            {
                Log.Error($"The saved game can't be brought up to date: {error}");
            }
        }
    }

    /// <summary>Takes over what the player owned in older versions. Who has nothing there has played only newer ones, and keeps all that he has.</summary>
    public static void CheckOldStorage()
    {
        var old = StorageManager.Instance.GetStorage<StorageTessalyCommon>();
        var now = StorageManager.Instance.GetStorage<StorageTessalyCommonProtect>();
        if (now.SyncFromOldStorage)
        {
            return;
        }

        // All is read before anything is written: then nothing can end between the two.
        var goods = old.Goods.ToArray();
        if (goods.Length > 0 || old is not { Cash: 0, Coin: 0, Id: 0, InfiniteLifeTimeSpan: 0, Level: 0, Life: 0, MaxChapter: 0 })
        {
            (now.Cash, now.Coin, now.Id, now.InfiniteLifeTimeSpan) = (old.Cash, old.Coin, old.Id, old.InfiniteLifeTimeSpan);
            (now.Level, now.Life, now.MaxChapter) = (old.Level, old.Life, old.MaxChapter);
            foreach (var (id, amount) in goods)
            {
                if (now.Goods.ContainsKey(id))
                {
                    now.Goods[id] = amount;
                }
                else
                {
                    now.Goods.Add(id, amount);
                }
            }
        }

        now.SyncFromOldStorage = true;
    }

    /// <summary>Both makes of phones once shared the version for which the gift for an update was given.</summary>
    public static void CheckOldVersionNumber()
    {
        var saved = StorageManager.Instance.GetStorage<StorageDeco>().CommonData;
        if (saved.CheckedUpgradeVersion)
        {
            return;
        }

        if (saved.RewardUpgradeVersion is { Length: > 0 } version)
        {
            if (int.TryParse(version.Split('.')[^1], CultureInfo.InvariantCulture, out int last) && last > LastIosPart)
            {
                saved.RewardUpgradeVersionAndroid = version;
            }
            else
            {
                saved.RewardUpgradeVersionIos = version;
            }
        }

        saved.CheckedUpgradeVersion = true;
    }
}
