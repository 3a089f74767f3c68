/*
 * Checks how CheckOldStorageTessalyCommon.CheckStorage moves an old wallet into
 * StorageTessalyCommonProtect and a gift's version into the field of one phone. The constructor
 * loads the storage; each test then sets fields directly, runs the check and reads the result. The
 * storages are looked up through StorageManager.Instance on each use, so the same properties serve
 * before and after a restart.
 */
using Ostrel.Windowless;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;

namespace Velmora.Tests.ClientCore.Storage;

/// <summary>Saved games of older versions.</summary>
public sealed class MigrationTests : IDisposable
{
    private readonly WindowlessGame game = new();

    public MigrationTests() => Saves.Load();

    private static StorageTessalyCommon Old => StorageManager.Instance.GetStorage<StorageTessalyCommon>();

    private static StorageTessalyCommonProtect Now => StorageManager.Instance.GetStorage<StorageTessalyCommonProtect>();

    private static StorageCommonData Data => StorageManager.Instance.GetStorage<StorageDeco>().CommonData;

    public void Dispose() => game.Dispose();

    /// <summary>What the player owned comes along once, and what he wins after that stays.</summary>
    [Fact]
    public void WhatThePlayerOwnedComesAlongOnce()
    {
        (Old.Cash, Old.Coin, Old.Level, Old.Life, Now.SyncFromOldStorage) = (1200, 30, 17, 4, false);
        Old.Goods.Add("100", 3);
        // "100" is in both wallets, 3 old and 1 new. The expected 3 rules out a sum of 4, while
        // "101", which only the new wallet has, keeps its 2.
        Now.Goods.Add("100", 1);
        Now.Goods.Add("101", 2);
        for (int i = 0; i < 2; i++)
        {
            CheckOldStorageTessalyCommon.CheckStorage();
            Assert.Equal((1200 + i, 30, 17, 4, 3, 2), (Now.Cash, Now.Coin, Now.Level, Now.Life, Now.Goods["100"], Now.Goods["101"]));
            Now.Cash = 1201;
            // The second round must find 1201 after the restart. A check that copied again would
            // bring back 1200.
            StorageManager.Instance.SaveToLocal();
            game.RestartAndLoad();
        }
    }

    /// <summary>An attempt of before may have ended half-way, or the game was played without one: nothing old is there to take the place of what is.</summary>
    [Fact]
    public void ProgressIsNeverReplacedByNothing()
    {
        (Now.Cash, Now.Level, Now.SyncFromOldStorage, Old.CountDownTime) = (500, 9, false, 1);
        // Of the old storage only CountDownTime is set, so the check must leave 500 and 9 alone
        // and still mark the move as done.
        CheckOldStorageTessalyCommon.CheckStorage();
        Assert.Equal((500, 9, true), (Now.Cash, Now.Level, Now.SyncFromOldStorage));
    }

    /// <summary>
    /// As text "1.2.3" sorts after "1.2.15", so comparing strings would send it to the wrong phone.
    /// A last part that is no number goes to iOS, and an empty version to neither.
    /// </summary>
    [Theory]
    [InlineData("1.2.15", "1.2.15", null)]
    [InlineData("1.2.3", null, "1.2.3")]
    [InlineData("1.2.10", null, "1.2.10")]
    [InlineData("1.2.x", null, "1.2.x")]
    [InlineData("", null, null)]
    public void TheVersionOfTheLastGiftGoesToItsPhone(string version, string? android, string? ios)
    {
        (Data.CheckedUpgradeVersion, Data.RewardUpgradeVersion) = (false, version);
        CheckOldStorageTessalyCommon.CheckStorage();
        Assert.Equal((true, android, ios), (Data.CheckedUpgradeVersion, Data.RewardUpgradeVersionAndroid, Data.RewardUpgradeVersionIos));
    }
}
