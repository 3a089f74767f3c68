/*
 * Checks when changes reach the disk and what a restart finds there, up to saves that are damaged
 * on purpose. The tests change a record, let a measured time pass, and compare what RestartAndLoad
 * returns. The damage test also logs in to a HouseServer before and after, to see whether the
 * server's newer copy leads to a conflict.
 */
using Ostrel.Preferences;
using Ostrel.Resources;
using Ostrel.Timing;
using Ostrel.Windowless;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.ClientCore.Utilities;
using Velmora.Net.Account;
using Velmora.Net.Calls;
using Velmora.Tests.Server;

namespace Velmora.Tests.ClientCore.Storage;

public sealed class LocalSaveTests : IDisposable
{
    private readonly WindowlessGame game = new(ContentLocation.Find());

    public void Dispose() => game.Dispose();

    [Fact]
    public void AChangeIsSavedWithinASecondEvenInAPause()
    {
        // Game time stands still, so saving must not depend on it.
        Clock.Scale = 0;
        Saves.Load();
        // More than a second passes without a change, so "first" may be saved at once, within the
        // next .1 seconds. "second" then has to wait and is lost by the restart after .5.
        game.Run(1.1);
        Common().Name = "first";
        game.Run(.1);
        Common().Name = "second";
        game.Run(.5);
        Assert.Equal("first", Common(game.RestartAndLoad()).Name);

        Clock.Scale = 0;
        Common().Name = "third";
        game.Run(1.1);
        Assert.Equal("third", Common(game.RestartAndLoad()).Name);
    }

    [Fact]
    public void WhatMattersMostIsSavedInTheNextFrame()
    {
        var storage = Saves.Load();
        ulong version = storage.LocalVersion;
        Wallet(storage).Coin = 5;
        game.Frame();
        game.Frame();
        storage = game.RestartAndLoad();
        // One change raises the version by one; loading must not count as another.
        Assert.Equal((5, version + 1), (Wallet(storage).Coin, storage.LocalVersion));
    }

    [Fact]
    public void WhoLeavesLosesNothing()
    {
        Common(Saves.Load()).Name = "Zoë";
        // No frame runs between the change and leaving, so leaving itself must save.
        game.Game.SetAway(true);
        Assert.Equal("Zoë", Common(game.RestartAndLoad()).Name);
    }

    /// <summary>Whatever is damaged in whatever way: the next best save is found, and if it is older, the server's copy is offered too.</summary>
    [Theory]
    [InlineData(9, false)]
    [InlineData(8, true, "StorageData")]
    [InlineData(7, true, "StorageData", "StorageData.recent")]
    [InlineData(0, true, "StorageData", "StorageData.recent", "StorageData.start")]
    [InlineData(9, false, "StorageVersion")]
    public void ADamagedSaveCostsNoOneTheGame(int coins, bool asksPlayer, params string[] keys)
    {
        // Each key is damaged in three ways: the file cut short, the value replaced by a question
        // mark, and JSON that breaks off.
        using var server = new HouseServer(game.Host);
        foreach (var damage in (Action<string>[])[CutFile, key => PreferenceStore.Set(key, "?"), key => Utils.SaveToLocal(key, "{\"StorageCommon\":{\"pl")])
        {
            game.Host.Device.UniqueId += "+";
            // Leaves three generations: 7 from before the restart in StorageData.start, 8 in
            // StorageData.recent and 9 in StorageData. Damaging them in turn therefore gives 8, 7
            // and finally 0.
            SaveCoins(Saves.Load(), 7);
            var storage = game.RestartAndLoad();
            SaveCoins(storage, 8);
            SaveCoins(storage, 9);
            // Gives the server the 9 coins while the save is still whole, so an older local save
            // must end in conflict.
            LogIn(server);

            Array.ForEach(keys, damage);
            storage = game.RestartAndLoad();
            Assert.Equal(coins, Wallet(storage).Coin);
            LogIn(server);
            Assert.Equal(asksPlayer, storage.InConflict);

            // The first load may report the damage; the second must find a mended save and report
            // no errors.
            game.Host.Lines.Clear();
            Assert.Equal(coins, Wallet(game.RestartAndLoad()).Coin);
            Assert.Empty(game.Host.Errors);
            // A damaged save leaves one file set aside per key, while StorageVersion may or may
            // not leave one.
            Assert.InRange(Directory.GetFiles(Folder, "*damaged*").Length, keys.Count(key => key != "StorageVersion"), keys.Length);
            storage.ClearAll();
            game.Restart();
        }
    }

    private string Folder => Path.Combine(game.Host.DataFolder, "Preferences");

    private void CutFile(string key)
    {
        // Written out first, so that the file on the disk is the current one.
        PreferenceStore.Save();
        // The dash after the key keeps StorageData from also matching StorageData_recent.
        string path = Directory.GetFiles(Folder, key.Replace('.', '_') + "-*").Single();
        File.WriteAllBytes(path, File.ReadAllBytes(path)[..^9]);
    }

    private void LogIn(HouseServer server)
    {
        server.Connect();
        APIManager.Instance.Clear();
        AccountManager.Instance.Login(null);
        game.Run(1.1);
    }

    private void SaveCoins(StorageManager storage, int coins)
    {
        Wallet(storage).Coin = coins;
        // Coins are saved in the next frames, so a tenth of a second is enough to make a
        // generation.
        game.Run(.1);
    }

    /// <summary>
    /// Without a storage the current instance is looked up at each call, so it also fits after a
    /// restart.
    /// </summary>
    private static StorageCommon Common(StorageManager? storage = null) => (storage ?? StorageManager.Instance).GetStorage<StorageCommon>();

    private static StorageTessalyCommonProtect Wallet(StorageManager? storage = null) =>
        (storage ?? StorageManager.Instance).GetStorage<StorageTessalyCommonProtect>();
}
