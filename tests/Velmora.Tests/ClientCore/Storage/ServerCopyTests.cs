using System.Globalization;
using Ostrel.Preferences;
using Ostrel.Windowless;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Announcements;
using Velmora.ClientCore.Announcements.Events;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.ClientCore.Utilities;
using Velmora.Tests.Server;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Tests.ClientCore.Storage;

/// <summary>A player's own game and the server's copy of it.</summary>
public sealed class ServerCopyTests : IDisposable
{
    private readonly WindowlessGame game = new();
    private readonly MemoryServer server = new();
    private readonly ServerProfile profile;
    private readonly List<string> news = [];

    public ServerCopyTests()
    {
        profile = new ServerProfile(server);
        Start();
    }

    private static StorageManager Storage => StorageManager.Instance;

    private static int Coins
    {
        get => Storage.GetStorage<StorageTessalyCommonProtect>().Coin;
        set => Storage.GetStorage<StorageTessalyCommonProtect>().Coin = value;
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void TheServerGetsACopyAndThenOneEveryTenSeconds()
    {
        Coins = 5;
        LogIn();
        AssertCopied();

        Play(seconds: 35);
        Assert.Equal(3, server.Requests.OfType<CUpdateProfile>().Count());
        game.Run(11);
        AssertCopied();

        server.Requests.Clear();
        game.Run(60);
        Assert.Empty(server.Requests);

        Restart();
        LogIn();
        Assert.Equal("logged in, created, logged in, fetched", News());
    }

    [Theory]
    [InlineData("12 5 5", 5, "", "logged in, fetched", "12 5 5", 1)]
    [InlineData("12 5 9", 5, "", "logged in, fetched", "12 5 5", 1)]
    [InlineData("12 5 9", 9, "", "logged in", "12 9 9", 1)]
    [InlineData("12 5 5", 9, "own", "conflict, own kept, logged in", "12 9 9", 1)]
    [InlineData("6 5 5", 9, "own", "conflict, own kept, logged in", "10 9 9", 1)]
    [InlineData("12 5 5", 9, "server's", "conflict, replaced, server's taken, logged in", "9 9 9", 2)]
    [InlineData("12 5 5", 9, "forced", "replaced, server's taken, logged in", "9 9 9", 2)]
    [InlineData("12 5 5", 9, "broken", "conflict, login failed", "12 5 5", 1)]
    public void ALoginFindsOutWhoseGameIsNewer(string versions, ulong serverVersion, string choice, string happens, string versionsAfter, int coins)
    {
        Coins = 2;
        Storage.GetStorage<StorageCommon>().PlayerId = 7;
        profile.Copy = new Profile { Json = Storage.ToJson(), Version = serverVersion, Force = choice == "forced" };
        if (choice == "broken")
        {
            profile.Copy.Json = profile.Copy.Json[..^50];
        }

        Coins = 1;
        Storage.SaveToLocal();
        foreach (var (key, version) in new[] { "StorageVersion", "RemoteStorageVersion", "RemoteVersionLocal" }.Zip(versions.Split(' ')))
        {
            Utils.SaveToLocal(key, version);
        }

        Restart();
        LogIn();
        if (Storage.InConflict)
        {
            Storage.ResolveProfileConfict(profile.Copy, useServer: choice != "own");
        }

        Assert.Equal(happens, News());
        Assert.Equal(versionsAfter, string.Create(CultureInfo.InvariantCulture, $"{Storage.LocalVersion} {Storage.RemoteVersionAck} {Storage.RemoteVersionLocal}"));
        Assert.Equal(coins, Coins);

        // What was decided outlives the game, and the server hears of it unless its copy could not be read.
        Restart();
        Assert.Equal(coins, Coins);
        LogIn();
        Play(seconds: 25);
        Assert.Equal(choice == "broken", Storage.InConflict);
        Assert.Equal(choice == "broken", profile.Copy.Version == serverVersion);
    }

    [Fact]
    public void LostAnswersNeverLookLikeAnotherDevice()
    {
        // Not even the answer to the very first copy.
        Coins = 5;
        server.LosesReplies = true;
        Storage.CreateProfile(null);
        server.LosesReplies = false;
        Play(seconds: 2);
        Restart();
        LogIn();
        for (int i = 0; i < 12; i++)
        {
            server.LosesReplies = i % 4 != 3;
            Play(seconds: 7);
        }

        server.LosesReplies = false;
        game.Run(40);
        AssertCopied();
        Assert.Equal("logged in", News().Replace(", fetched", "", StringComparison.Ordinal));
    }

    [Fact]
    public void EveryLoginGetsItsAnswer()
    {
        LogIn();
        profile.Copy!.Version = 99;
        LogIn();
        LogIn();
        Storage.ResolveProfileConfict(profile.Copy, useServer: false);
        server.LosesReplies = true;
        LogIn();
        server.LoginStatus = LoginStatus.TOKEN_EXPIRED;
        LogIn();
        Assert.Equal(
            "logged in, created, conflict, login failed, conflict, own kept, logged in, login failed, login failed",
            News());
    }

    [Fact]
    public void ForgettingThePlayerKeepsOnlyWhatWasPaidFor()
    {
        Coins = 5;
        LogIn();

        // The answer to this comes when the player is forgotten.
        Coins = 6;
        Storage.UploadProfile();
        PreferenceStore.Set("language", 3);
        PreferenceStore.Set("unfulfilled_payments", "five hammers");
        Storage.ClearAll();
        Assert.Equal("logged in, created, emptied, server's taken", News());

        game.Run(2);
        Restart();
        Assert.Equal((0, 0ul), (Coins, Storage.RemoteVersionAck));
        Assert.Equal(("", "five hammers"), (PreferenceStore.GetText("language"), PreferenceStore.GetText("unfulfilled_payments")));
    }

    /// <summary>As when a guest connects an account that has been played elsewhere.</summary>
    [Fact]
    public void TheCopyOfAnotherPlayerIsNeverTakenForThisGame()
    {
        Storage.GetStorage<StorageCommon>().PlayerId = 7;
        LogIn();
        profile.Copy = new Profile { Json = Storage.ToJson(), Version = Storage.RemoteVersionAck };
        LogIn();
        Storage.GetStorage<StorageCommon>().PlayerId = 8;
        LogIn();
        Assert.Equal("logged in, created, logged in, fetched, conflict", News());
    }

    /// <summary>A slow answer to the one who has left must not bring his game back, nor his versions.</summary>
    [Fact]
    public void WhoeverPlaysNextGetsNoAnswersOfTheOneBefore()
    {
        LogIn();
        profile.Copy!.Version = 99;
        Storage.GetOrCreateProfile(_ => news.Add("too late"));
        Storage.ClearAll();
        profile.Copy = null;
        News();
        LogIn();
        Assert.Equal("too late, logged in, created", News());
        Play(seconds: 5);
        game.Run(11);
        AssertCopied();
    }

    [Fact]
    public void AnUpdateOfTheGameIsNoticedOnce()
    {
        game.Run(2);
        Storage.GetStorage<StorageCommon>().NaviveVersion = "10000"; // Which the first version has always called itself.
        game.Run(10);
        game.Run(10);
        Assert.Equal("updated from 10000", News());
        Assert.Equal(LoginStatus.LOGOUT, server.LoginStatus);
    }

    private void Start()
    {
        server.Connect();
        var events = EventManager.Instance;
        events.Subscribe<ProfileCreatedEvent>(_ => news.Add("created"));
        events.Subscribe<ProfileFetchedEvent>(_ => news.Add("fetched"));
        events.Subscribe<ProfileConflictEvent>(_ => news.Add("conflict"));
        events.Subscribe<ProfileReplacedEvent>(change => news.Add(change.clear ? "emptied" : "replaced"));
        events.Subscribe<ProfileResolvedEvent>(choice => news.Add(choice.server ? "server's taken" : "own kept"));
        events.Subscribe<NativeVersionChanged>(change => news.Add("updated from " + change.OldVersion));
        Saves.Load();
    }

    private void Restart()
    {
        game.Restart();
        Start();
    }

    private void LogIn()
    {
        Storage.GetOrCreateProfile(works => news.Add(works ? "logged in" : "login failed"));
        game.Run(.1);
    }

    private void Play(int seconds)
    {
        for (; seconds > 0; seconds--)
        {
            Coins++;
            game.Run(1);
        }
    }

    private string News()
    {
        string all = string.Join(", ", news);
        news.Clear();
        return all;
    }

    private void AssertCopied()
    {
        var wallet = new StorageTessalyCommonProtect();
        SavedText.Read(profile.Copy!.Json, [wallet]);
        Assert.Equal((Coins, Storage.LocalVersion, Storage.LocalVersion), (wallet.Coin, profile.Copy.Version, Storage.RemoteVersionAck));
    }
}
