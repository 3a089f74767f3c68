/*
 * Pins down the text form of saved games: what SavedText.Write produces, what SavedText.Read
 * accepts and how reading merges into storages that already hold values. Read fills the root
 * objects handed to it, so most tests pass fresh ones from NewRoots, while the merging test passes
 * a root of the loaded game to see that its version is left alone.
 */
using System.Text.Json;
using Ostrel.Windowless;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;

namespace Velmora.Tests.ClientCore.Storage;

public sealed class SavedTextTests : IDisposable
{
    private readonly WindowlessGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>The file holds a value for everything that is saved. Players have such texts: it only ever gets longer.</summary>
    [Fact]
    public void ASavedGameReadsAndWritesAsItAlwaysDid()
    {
        // The text is compared to the character, so a line break at the end of the file has to go
        // first.
        string text = File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "ClientCore/Storage/saved-game.json")).TrimEnd();
        var roots = NewRoots();
        // The roots are new, so a value that Read skipped would be written with its default and
        // differ from the file.
        SavedText.Read(text, roots);
        Assert.Equal(text, SavedText.Write(roots));
    }

    [Fact]
    public void ReadingAddsToWhatIsThere()
    {
        var storage = Saves.Load();
        var data = storage.GetStorage<StorageDeco>().CommonData;
        data.LikeUs = true;
        data.StarterPackShowTime = "kept";
        data.NewElementTipsCompleteList.Add(1);
        data.EnterRoomTime.Add("a", 1);
        data.EnterRoomTime.Add("b", 1);
        (ulong version, storage.SyncForce) = (storage.LocalVersion, false);

        // Unknown names are skipped at the root and deeper down, whatever they contain. Names are
        // case-sensitive, so "LikeUs": false changes nothing, and null leaves a value as it was.
        SavedText.Read(
            """
             {"Stranger": [{}], "StorageDeco": {"commonData": {
               "stranger": {"a": [1]}, "LikeUs": false, "likeUs": null, "starterPackShowTime": null,
               "newElementTipsCompleteList": [2, null, 3], "enterRoomTime": {"b": 2, "c": 3, "a": null}, "rateUs": true},
             "taskData": {"allTask": [{"mainTaskID": 4, "listRoomTask": [{"roomTaskID": 5}]}]}}}
            """,
            [storage.GetStorage<StorageDeco>()]);

        Assert.Equal((true, "kept", true), (data.LikeUs, data.StarterPackShowTime, data.RateUs));
        // Lists are appended to and their nulls dropped: [1] and [2, null, 3] give [1, 2, 3].
        Assert.Equal([1, 2, 3], data.NewElementTipsCompleteList.ToArray());
        // In a dictionary a known key is overwritten in its place, a new one goes to the end, and
        // null keeps the old value.
        Assert.Equal([("a", 1), ("b", 2), ("c", 3)], data.EnterRoomTime.Select(room => (room.Key, room.Value)));
        Assert.Equal(5, storage.GetStorage<StorageDeco>().TaskData.AllTask[0].ListRoomTask[0].RoomTaskID);
        // Reading isn't a change by the player: it must neither raise the local version nor ask
        // for a sync.
        Assert.Equal((version, false), (storage.LocalVersion, storage.SyncForce));
    }

    /// <summary>
    /// Refused are texts without any known root, cut off or followed by more, and values of the
    /// wrong kind or out of range: 2147483648 is one more than an int holds.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("[]")]
    [InlineData("{}")]
    [InlineData("""{"error":{"code":502}}""")]
    [InlineData("""{"StorageDeco":{}} {}""")]
    [InlineData("""{"StorageDeco":{"notFirstPlay":true""")]
    [InlineData("""{"StorageDeco":{"notFirstPlay":1}}""")]
    [InlineData("""{"StorageDeco":[]}""")]
    [InlineData("""{"StorageDeco":{"taskData":"none"}}""")]
    [InlineData("""{"StorageDeco":{"taskData":{"allTask":{}}}}""")]
    [InlineData("""{"StorageCommon":{"deviceId":5}}""")]
    [InlineData("""{"StorageCommon":{"platform":"5"}}""")]
    [InlineData("""{"StorageCommon":{"platform":2147483648}}""")]
    [InlineData("""{"StorageCommon":{"playerId":-1}}""")]
    [InlineData("""{"StorageCommon":{"abtests":{"a":{}}}}""")]
    public void WhatIsNoSavedGameIsRefused(string text) =>
        Assert.ThrowsAny<JsonException>(() => SavedText.Read(text, NewRoots()));

    [Fact]
    public void AnyTextCanBeSaved()
    {
        var common = new StorageCommon();
        var read = new StorageCommon();
        foreach (string name in (string[])["Zoë </b> \"\\\u0001\u2028", "🐶", "half a dog: \ud83d"])
        {
            common.FacebookName = name;
            SavedText.Read(SavedText.Write([common]), [read]);
            // Half a surrogate pair has no UTF-8 form and may come back as U+FFFD. The whole dog
            // begins with the same half, so both sides get the same replacement.
            Assert.Equal(name.Replace('\ud83d', '\ufffd'), read.FacebookName.Replace('\ud83d', '\ufffd'));
        }
    }

    private static StorageBase[] NewRoots() =>
        [new StorageCommon(), new StorageTessalyCommon(), new StorageDeco(), new StorageTessalyCommonProtect()];
}
