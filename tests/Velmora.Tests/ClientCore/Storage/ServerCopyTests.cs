/*
 * Plays a game against a test server and checks when the game is uploaded, whose copy wins at a
 * login and what survives lost answers, a full disk or a change of player. Three numbers decide
 * most of it: LocalVersion, RemoteVersionAck and RemoteVersionLocal. OnlineGame notes events as
 * text, and TakeNews hands out what was noted since it was last called, so a test calls it once to
 * drop the news of its preparations and again to check the order of what followed.
 */
using System.Globalization;
using Ostrel.Preferences;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.ClientCore.Utilities;
using Velmora.Net.Calls;
using Velmora.Tests.Net;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Tests.ClientCore.Storage;

/// <summary>A player's own game and the server's copy of it.</summary>
public sealed class ServerCopyTests : IDisposable
{
    private readonly OnlineGame online = new();

    /// <summary>
    /// Looked up on each use, so no test holds on to a manager across a restart.
    /// </summary>
    private static StorageManager Storage => StorageManager.Instance;

    /// <summary>What the server holds, as another device of the player gets it.</summary>
    private Profile Copy => online.Server.Call<SGetProfile>(new CGetProfile()).Reply.Profile;

    public void Dispose() => online.Dispose();

    [Fact]
    public void TheServerGetsACopyAndThenOneEveryTenSeconds()
    {
        // Set before the login, so that the very first copy already has to contain the coins.
        OnlineGame.Coins = 5;
        online.LogIn();
        AssertCopied();

        // The coins change each second, yet 35 seconds bring only three updates. The 11 seconds
        // after that, without a change, are enough for the rest to go up.
        Play(seconds: 35);
        Assert.Equal(3, online.Server.Requests.OfType<CUpdateProfile>().Count());
        online.Game.Run(11);
        AssertCopied();

        int count = online.Server.Requests.OfType<CUpdateProfile>().Count();
        // Nothing has changed since the last copy, so a whole minute must pass without an upload.
        online.Game.Run(60);
        Assert.Equal(count, online.Server.Requests.OfType<CUpdateProfile>().Count());

        online.Restart();
        online.LogInAnew();
        Assert.Equal("logged in, created, logged in, fetched", online.TakeNews());
    }

    /// <summary>Whether the window is closed or minimised. A copy that is on its way just then is not the last one.</summary>
    [Fact]
    public void WhoLeavesLeavesAllWithTheServer()
    {
        online.LogIn();
        OnlineGame.Coins = 5;
        Storage.UploadSoon();
        // The copy with 5 coins is already under way, so leaving has to send a second one with 6.
        // Hence the two updates below.
        OnlineGame.Coins = 6;
        online.Game.Leave();
        AssertCopied();
        Assert.Equal(2, online.Server.Requests.OfType<CUpdateProfile>().Count());

        // What could not be read here must not take the place of what he has there.
        online.Game.Game.SetAway(false);
        OnlineGame.Coins = 0;
        // After Abandon, leaving uploads nothing: the count stays at 2 and the 0 coins never reach
        // the server.
        Storage.Abandon();
        online.Game.Leave();
        Assert.Equal(2, online.Server.Requests.OfType<CUpdateProfile>().Count());
    }

    /// <summary>The ad covers the game, so for that he is away already.</summary>
    [Fact]
    public void WhoLeavesDuringAnAdKeepsWhatItHasEarned()
    {
        online.LogIn();
        Storage.UploadSoon();
        online.Game.Game.SetCovered(true);
        online.Game.Run(1);
        // Earned after the game was covered, so a copy made at that moment would lack these coins.
        // Leaving has to upload once more.
        OnlineGame.Coins = 7;
        online.Game.Leave();
        AssertCopied();
    }

    /// <summary>
    /// The versions are local, acknowledged and last sent. With 112 105 105 and the server at 105
    /// nothing happened elsewhere. With 112 105 109 and the server at 109, our own upload arrived
    /// and only its answer was lost, unless the content differs: then it is a conflict. A decision
    /// lifts the local version above the server's where it isn't yet: 106 against 109 becomes 110.
    /// </summary>
    [Theory]
    [InlineData("112 105 105", 105, "", "logged in, fetched", "112 105 105", 1)]
    [InlineData("112 105 109", 105, "", "logged in, fetched", "112 105 105", 1)]
    [InlineData("112 105 109", 109, "", "logged in", "112 112 112", 1)]
    [InlineData("112 105 109", 109, "own", "conflict, own kept, logged in", "112 109 109", 1)]
    [InlineData("112 105 105", 109, "own", "conflict, own kept, logged in", "112 109 109", 1)]
    [InlineData("106 105 105", 109, "own", "conflict, own kept, logged in", "110 109 109", 1)]
    [InlineData("112 105 105", 109, "server's", "conflict, replaced, server's taken, logged in", "110 109 109", 2)]
    [InlineData("112 105 105", 109, "forced", "replaced, server's taken, logged in", "110 110 110", 2)]
    [InlineData("112 105 105", 109, "broken", "conflict, login failed", "112 105 105", 1)]
    public void ALoginFindsOutWhoseGameIsNewer(string versions, ulong serverVersion, string choice, string happens, string versionsAfter, int coins)
    {
        online.LogIn();
        OnlineGame.Coins = 2;
        // Rows without a conflict put this game's own text on the server. The others put one there
        // that was played elsewhere, so that equal version numbers alone can't hide the
        // difference.
        string json = happens.Contains("fetched", StringComparison.Ordinal) || choice == "" ? Storage.ToJson() : Saves.PlayElsewhere();
        var elsewhere = new Profile { Json = json, Version = serverVersion };
        online.Server.Call<SUpdateProfile>(new CUpdateProfile { Profile = elsewhere, OldVersion = serverVersion - 1 });
        if (choice is "forced" or "broken")
        {
            elsewhere.Force = choice == "forced";
            // Without its last 50 characters the text is no longer complete JSON, so taking the
            // server's game must fail and leave the player's own as it was.
            elsewhere.Json = choice == "broken" ? elsewhere.Json[..^50] : elsewhere.Json;
            online.Server.Answer<CGetProfile, SGetProfile>(_ => (ErrorCode.ProfileVersionConflictionError, new SGetProfile { Profile = elsewhere }));
        }

        // The server's copy was made with 2 coins, so the number of coins at the end tells whose
        // game was kept.
        OnlineGame.Coins = 1;
        Storage.SaveToLocal();
        // The numbers are written straight into the preferences, in the order in which the check
        // below reads them back, and take effect with the restart.
        foreach (var (key, version) in new[] { "StorageVersion", "RemoteStorageVersion", "RemoteVersionLocal" }.Zip(versions.Split(' ')))
        {
            Utils.SaveToLocal(key, version);
        }

        online.Restart();
        online.TakeNews();
        online.LogInAnew();
        // A forced copy is taken during the login itself, so its row never gets here. The broken
        // one does, and remains in conflict because it can't be read.
        if (Storage.InConflict)
        {
            Storage.ResolveProfileConfict(elsewhere, useServer: choice != "own");
        }

        Assert.Equal(happens, online.TakeNews());
        Assert.Equal(versionsAfter, string.Create(CultureInfo.InvariantCulture, $"{Storage.LocalVersion} {Storage.RemoteVersionAck} {Storage.RemoteVersionLocal}"));
        Assert.Equal(coins, OnlineGame.Coins);

        // What was decided outlives the game, and the server hears of it unless its copy could not be read.
        online.Restart();
        Assert.Equal(coins, OnlineGame.Coins);
        online.LogInAnew();
        Play(seconds: 25);
        Assert.Equal(choice == "broken", Storage.InConflict);
        // In all rows but the broken one the 25 seconds of play have brought a newer copy to the
        // server.
        Assert.Equal(choice == "broken", Copy.Version == serverVersion);
    }

    [Fact]
    public void LostAnswersNeverLookLikeAnotherDevice()
    {
        // Not even the answer to the very first copy.
        OnlineGame.Coins = 5;
        // The server stores the first copy, but the game hears only of an error. It must later
        // recognise that copy as its own.
        online.Server.Answer<CCreateProfile, SCreateProfile>(request =>
        {
            online.Server.Call<SCreateProfile>(request);
            return (ErrorCode.HttpError, new SCreateProfile());
        });
        online.LogIn();
        online.Server.Answer<CCreateProfile, SCreateProfile>(null);
        online.TakeNews();
        Play(seconds: 2);
        online.Restart();
        online.LogInAnew();
        for (int i = 0; i < 12; i++)
        {
            // Answers come through only in every fourth round, when i is 3, 7 or 11. In between,
            // uploads arrive without the game learning of it.
            online.Server.LosesReplies = i % 4 != 3;
            Play(seconds: 7);
        }

        online.Server.LosesReplies = false;
        online.Game.Run(40);
        AssertCopied();
        // How many logins fetch a copy doesn't matter here, so those are removed. Any conflict
        // would remain in the text and fail the test.
        Assert.Equal("logged in", online.TakeNews().Replace(", fetched", "", StringComparison.Ordinal));
    }

    /// <summary>Then the server has the better game. The next start must not take its old one for that, whatever the player does in it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatFoundNoRoomHereComesBackFromTheServer(bool playsOffline)
    {
        online.LogIn();
        OnlineGame.Coins = 5;
        online.Game.Run(12);
        online.FillDisk();
        // With the disk full, 6, 7 and 8 coins exist only in memory. The saved game stays at 5,
        // and leaving brings the 8 to the server.
        for (int coins = 6; coins < 9; coins++)
        {
            OnlineGame.Coins = coins;
            online.Game.Run(.1);
            PreferenceStore.Save();
        }

        online.Game.Leave();
        AssertCopied();
        // Room is made as part of the restart, after the unsaved coins are gone, so the game comes
        // back with 5.
        online.Restart(online.MakeRoom);
        Assert.Equal(5, OnlineGame.Coins);
        // Twenty more changes raise the local version without the server knowing. The login must
        // report a conflict all the same, now with 25 coins here against 8 there.
        for (int i = 0; i < (playsOffline ? 20 : 0); i++)
        {
            OnlineGame.Coins++;
            online.Game.Run(.1);
        }

        online.TakeNews();
        online.LogIn();
        Assert.Equal(("conflict", playsOffline), (online.TakeNews(), Storage.HasMoreThan(Copy)));
    }

    [Fact]
    public void EveryLoginGetsItsAnswer()
    {
        online.LogIn();
        var elsewhere = new Profile { Json = Saves.PlayElsewhere(), Version = 99 };
        online.Server.Call<SUpdateProfile>(new CUpdateProfile { Profile = elsewhere, OldVersion = 98 });
        online.LogInAnew();
        // A second login during an open conflict ends the first one as failed and reports the
        // conflict anew. The decision below then answers only the second.
        online.LogInAnew();
        Storage.ResolveProfileConfict(elsewhere, useServer: false);
        online.Server.LosesReplies = true;
        online.LogInAnew();
        // Asks for the profile directly, past the login, and must get its failure too when the
        // answer is lost.
        Storage.GetOrCreateProfile(online.Note("logged in", "login failed"));
        Assert.Equal(
            "logged in, created, conflict, login failed, conflict, own kept, logged in, login failed, login failed",
            online.TakeNews());
    }

    [Fact]
    public void ForgettingThePlayerKeepsOnlyWhatWasPaidFor()
    {
        OnlineGame.Coins = 5;
        online.LogIn();

        // The answer to this comes when the player is forgotten.
        OnlineGame.Coins = 6;
        Storage.UploadProfile();
        PreferenceStore.Set("language", 3);
        PreferenceStore.Set(StorageManager.UnfulfilledPaymentsKey, "five hammers");
        // Clears while the upload is still unanswered. The late answer must not set the
        // acknowledged version again, which is why two seconds run before the restart.
        Storage.ClearAll();
        Assert.Equal("logged in, created, emptied, server's taken", online.TakeNews());

        online.Game.Run(2);
        online.Restart();
        Assert.Equal((0, 0ul), (OnlineGame.Coins, Storage.RemoteVersionAck));
        // An ordinary preference is gone, while the payments that were not yet fulfilled outlive
        // the clearing.
        Assert.Equal(("", "five hammers"), (PreferenceStore.GetText("language"), PreferenceStore.GetText(StorageManager.UnfulfilledPaymentsKey)));
    }

    /// <summary>As when a guest connects an account that has been played elsewhere.</summary>
    [Fact]
    public void TheCopyOfAnotherPlayerIsNeverTakenForThisGame()
    {
        online.LogIn();
        online.Server.Call<SUpdateProfile>(new CUpdateProfile { Profile = new Profile { Json = Saves.PlayElsewhere(), Version = 100 }, OldVersion = 99 });
        // Another device id makes the next login that of another player, who has no copy yet,
        // hence the second "created".
        Storage.GetStorage<StorageCommon>().DeviceId = "the neighbour's";
        online.LogInAnew();
        // Brings this player's acknowledged version to 100, the same number as the first player's
        // copy has.
        Storage.LocalVersion = 100;
        Storage.UploadProfile();
        online.Game.Run(.1);
        Assert.Equal(100ul, Storage.RemoteVersionAck);

        Storage.GetStorage<StorageCommon>().DeviceId = online.Game.Host.Device.UniqueId;
        // Back with the first player, the versions match at 100 by chance only. Going by the
        // numbers alone would take his copy for this game, so a conflict is expected.
        online.LogInAnew();
        Assert.Equal("logged in, created, logged in, created, conflict", online.TakeNews());
    }

    /// <summary>A slow answer to the one who has left must not bring his game back, nor his versions.</summary>
    [Fact]
    public void WhoeverPlaysNextGetsNoAnswersOfTheOneBefore()
    {
        online.LogIn();
        online.Server.Call<SUpdateProfile>(new CUpdateProfile { Profile = new Profile { Json = Saves.PlayElsewhere(), Version = 99 }, OldVersion = 98 });
        // Its answer is still outstanding when the player is cleared. The callback notes the same
        // words for success and failure, as only its coming late counts.
        Storage.GetOrCreateProfile(_ => online.Note("too late", "too late")(true));
        Storage.ClearAll();
        APIManager.Instance.Clear();
        online.Game.Host.Device.UniqueId = "another";
        online.TakeNews();
        online.LogIn();
        // "created" and not "fetched" shows that version 99 of the player before wasn't taken
        // over.
        Assert.Equal("too late, logged in, created", online.TakeNews());
        Play(seconds: 5);
        online.Game.Run(11);
        AssertCopied();
    }

    [Fact]
    public void AnUpdateOfTheGameIsNoticedOnce()
    {
        online.Game.Run(2);
        Storage.GetStorage<StorageCommon>().NaviveVersion = "10000"; // Which the first version has always called itself.
        // The first ten seconds find the differing version, and the second ten must not report it
        // again. Noticing it also logs the player out, as the last check shows.
        online.Game.Run(10);
        online.Game.Run(10);
        Assert.Equal("updated from 10000", online.TakeNews());
        Assert.False(APIManager.Instance.HasLogin);
    }

    /// <summary>
    /// Changes the coins before each second, so that there is something new to upload all the time.
    /// </summary>
    private void Play(int seconds)
    {
        for (; seconds > 0; seconds--)
        {
            OnlineGame.Coins++;
            online.Game.Run(1);
        }
    }

    /// <summary>
    /// Holds only once nothing is left to upload: the server's coins and version must equal the
    /// local ones, and the game must know that the server has them.
    /// </summary>
    private void AssertCopied()
    {
        var wallet = new StorageTessalyCommonProtect();
        // Fetched once, so that the text and the version compared below belong to the same answer.
        var copy = Copy;
        SavedText.Read(copy.Json, [wallet]);
        Assert.Equal((OnlineGame.Coins, Storage.LocalVersion, Storage.LocalVersion), (wallet.Coin, copy.Version, Storage.RemoteVersionAck));
    }
}
