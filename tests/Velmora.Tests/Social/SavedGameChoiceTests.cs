/*
 * Checks what happens when the game on this device and the server's copy have both moved on, and
 * the player must keep one of them. PlayElsewhere puts a newer copy on the server as a second
 * device would, and SetGame then gives this device a different game. When the two meet,
 * Storage.InConflict becomes true and ProfileSelectPanel offers the server's game as BgImage0 and
 * the device's own as BgImage1. Each game carries its own key among its goods, "elsewhere" or
 * "own", so a mixture of the two would show in the JSON. The tests choose, restart or kill the
 * game, and compare what is left.
 */
using System.Text.RegularExpressions;
using Ostrel.Hosting;
using Ostrel.Preferences;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Economy.Wallet;
using Velmora.Social.SavedGames;
using Velmora.StartUp;
using Velmora.Tests.ClientCore.Storage;
using Velmora.Tests.Net;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Tests.Social;

/// <summary>One account, played on two devices at once.</summary>
public sealed partial class SavedGameChoiceTests : IDisposable
{
    private readonly OnlineGame online = new(hasServices: true);

    private static StorageManager Storage => StorageManager.Instance;

    private static UIWindow? Window => UIManager.Instance.GetUIWindow<UIWindow>(nameof(PopName.ProfileSelectPanel));

    /// <summary>
    /// Asked from the server anew at each use, so it shows the copy as it is at that moment.
    /// </summary>
    private Profile Copy => online.Server.Call<SGetProfile>(new CGetProfile()).Reply.Profile;

    public void Dispose() => online.Dispose();

    /// <summary>Whichever it is, it is whole, and the other one never comes back. In a level he isn't asked.</summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(true, true)]
    [InlineData(false, false)]
    [InlineData(false, true)]
    public void ThePlayerKeepsOneOfTwoGames(bool usesServer, bool isInLevel)
    {
        GameInit.RunAtOnce();

        Storage.GetStorage<StorageDeco>().NotFirstPlay = true;
        online.LogIn();

        // From here on both games tell of the same machine.
        online.Game.Run(2);
        // This must come before the device's own game is set, because it builds the other game in
        // the same storage.
        string elsewhere = PlayElsewhere();
        if (isInLevel)
        {
            GoTo(GameBase.Scenes.Game, TessalyCommonConst.GameSceneName);
        }

        SetGame(level: 19, coins: 800, key: "own");
        // Gives the game time to send its changes and to find out that the server's copy is no
        // longer the one it knows.
        online.Game.Run(12);
        Assert.True(Storage.InConflict);
        if (isInLevel)
        {
            // The conflict is known but the question is held back; it has to appear after the
            // return to the lobby.
            Assert.Null(Window);
            GoTo(GameBase.Scenes.Home, TessalyCommonConst.LobbySceneName);
            online.Game.Run(1);
        }

        Assert.Equal(("level 24", "12,500"), (Text("BgImage0/level"), Text("BgImage0/coins/999")));
        Assert.Equal(("Level 19", "800"), (Text("BgImage1/level"), Text("BgImage1/coins/999")));
        // Escape is no choice: the window must still be there for the click that follows.
        online.Game.Host.Window.Press(Key.Escape);
        online.Game.Run(1);
        string own = Storage.ToJson();
        Window!.Node.Get<Button>($"BgImage{(usesServer ? 0 : 1)}/GreenImage").Click();
        // The chosen game must have been taken over as a whole. Times are left out, since they go
        // on while the game runs.
        Assert.Equal(WithoutTime(usesServer ? elsewhere : own), WithoutTime(Storage.ToJson()));

        online.Game.Run(12);
        // A fresh start and login show that the choice has reached both the disk and the server
        // and doesn't raise the conflict again.
        online.Restart();
        online.LogInAnew();
        online.Game.Run(12);
        Assert.False(Storage.InConflict);
        Assert.Equal(usesServer ? 24 : 19, MUserInfoManager.Instance.GetLevel());
        Assert.Contains(usesServer ? "\"elsewhere\"" : "\"own\"", Copy.Json, StringComparison.Ordinal);
        Assert.DoesNotContain(usesServer ? "\"own\"" : "\"elsewhere\"", Copy.Json, StringComparison.Ordinal);
        Assert.Empty(online.Game.Host.Errors);
    }

    /// <summary>The game is killed after each file that the choice writes. What he has bought is in the chosen game in the end, once.</summary>
    [Theory]
    [InlineData(true, 13_000)]
    [InlineData(false, 800)]
    public void AChoiceSurvivesWheneverTheGameIsKilled(bool usesServer, int coins)
    {
        GameInit.RunAtOnce();
        Storage.GetStorage<StorageDeco>().NotFirstPlay = true;
        online.LogIn();
        PlayElsewhere();
        SetGame(level: 19, coins: 800, key: "own");
        // The order is delivered in the device's own game only, as the server's copy was made
        // before. If that copy is chosen, the purchase has to follow it: 12,500 and 500 make
        // 13,000, and delivering it twice would give 13,500. The own game already contains it and
        // stays at 800.
        Storage.GetStorage<StorageCommon>().DeliveredPurchases.Add("order");
        Storage.GetStorage<StorageCommon>().DeliveredProducts.Add("order", "velmora.coins1");
        online.Game.Run(12);

        // The server doesn't hear of the choice before the end.
        online.Server.Answer<CUpdateProfile, SUpdateProfile>(static _ => (ErrorCode.HttpError, new SUpdateProfile()));
        var before = ReadDisk();
        Choose(usesServer);
        // Keeps the files that are new or have a new write time, in the order in which they were
        // written. A file that was written more than once stands here once, at its last time.
        var changes = ReadDisk().Where(file => !before.TryGetValue(file.Key, out var old) || old.Time != file.Value.Time).OrderBy(static file => file.Value.Time).ToList();
        Assert.InRange(changes.Count, 4, 40);
        // Zero is a kill before the first file is written, and the full count one after the last,
        // so there is one round more than there are files.
        for (int written = 0; written <= changes.Count; written++)
        {
            online.Restart(() =>
            {
                Directory.Delete(Folder, recursive: true);
                Directory.CreateDirectory(Folder);
                // The changes come after the old files, so a changed file overwrites its old self
                // and the folder looks as it did at the moment of the kill.
                foreach (var (path, file) in before.Concat(changes.Take(written)))
                {
                    System.IO.File.WriteAllBytes(path, file.Content);
                }
            });
            GameInit.RunAtOnce();
            online.LogIn();
            online.Game.Run(.5);
            // After an early kill the player is asked again and answers the same. Otherwise the
            // game must finish the choice by itself.
            if (Window.IsAlive())
            {
                Choose(usesServer);
            }

            // The number of files is compared with itself only to have it in the message when a
            // round fails.
            Assert.Equal((written, coins, false), (written, OnlineGame.Coins, Storage.InConflict));
        }

        Assert.Empty(online.Game.Host.Errors);
    }

    /// <summary>He is told so, keeps his own game, and can choose again at the next login.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoeverChoosesADamagedCopyKeepsHisGame(bool hasPlayedHere)
    {
        GameInit.RunAtOnce();

        Storage.GetStorage<StorageDeco>().NotFirstPlay = hasPlayedHere;
        SetGame(level: 19, coins: 800, key: "own");
        // The JSON breaks off after the first key, so it can't be read as a game.
        Storage.OnServerProfileConfict(new Profile { Json = "{\"StorageCommon\":", Version = 99 }, callback: null);
        online.Game.Run(.5);
        // The click is left out if no window asks. Either way the damaged copy must end in the
        // notice below.
        Window.Alive()?.Node.Get<Button>("BgImage0/GreenImage").Click();
        online.Game.Run(1);
        var notice = UIManager.Instance.GetOpenedWindow<LoginOtherDevicePanelController>()!;
        Assert.True(notice.mIsOpen);
        notice.Node.Get<Button>("btn_connect/GreenImage").Click();
        online.Game.Run(.5);
        Assert.False(UIManager.Instance.hasPopupShowTop());
        // His level is untouched and the conflict stays open, which is what lets him be asked
        // again.
        Assert.Equal((19, true), (MUserInfoManager.Instance.GetLevel(), Storage.InConflict));
    }

    private static string Text(string label) => Window!.Node.Get<Label>(label).Text;

    /// <summary>
    /// Null and an empty string count as the same here, so {"a":null} and {"a":""} are equal.
    /// </summary>
    private static string WithoutTime(string json) => Time().Replace(json, "").Replace(":null", ":\"\"", StringComparison.Ordinal);

    /// <summary>
    /// Matches an updatedAt with its number, or playedAt followed directly by played and givenUp.
    /// Each lazy part ends at the first closing brace that lets the match go on.
    /// </summary>
    [GeneratedRegex("""
        "(updatedAt":\d+|playedAt":\d+,"played":{.*?},"givenUp":{.*?})
        """)]
    private static partial Regex Time();

    private static void SetGame(int level, int coins, string key)
    {
        var wallet = Storage.GetStorage<StorageTessalyCommonProtect>();
        (wallet.Level, wallet.Coin) = (level, coins);
        // Without this the key of the game set before would remain, and both games would carry
        // both marks.
        wallet.Goods.Clear();
        wallet.Goods.Add(key, 1);
    }

    private string Folder => Path.Combine(online.Game.Host.DataFolder, "Preferences");

    private Dictionary<string, (DateTime Time, byte[] Content)> ReadDisk()
    {
        // What is still only in memory is written first, or it would be missing from the files
        // read here.
        PreferenceStore.Save();
        return Directory.GetFiles(Folder).ToDictionary(
            static path => path, static path => (System.IO.File.GetLastWriteTimeUtc(path), System.IO.File.ReadAllBytes(path)));
    }

    private static void Choose(bool usesServer) => Window!.Node.Get<Button>($"BgImage{(usesServer ? 0 : 1)}/GreenImage").Click();

    private string PlayElsewhere()
    {
        SetGame(level: 24, coins: 12500, key: "elsewhere");
        string json = Saves.PlayElsewhere();
        var before = Copy;
        // The update must name the version that the server has now, or it is refused. The new
        // version lies 1000 above it.
        var reply = online.Server.Call<SUpdateProfile>(
            new CUpdateProfile { Profile = new Profile { Json = json, Version = before.Version + 1000 }, OldVersion = before.Version });
        Assert.Equal(ErrorCode.Success, reply.Code);
        return json;
    }

    private void GoTo(GameBase.Scenes scene, string name)
    {
        GameBase.Instance.SwitchScene(scene);
        // The scene's name alone isn't enough, since the switch may still be going on when the new
        // scene is active.
        online.Game.RunUntil(() => SceneLoader.Active.Name == name && !GameBase.Instance.IsSwitching, atMost: 15);
    }
}
