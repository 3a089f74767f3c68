using Ostrel.Preferences;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Settings;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.ClientCore.Timing;
using Velmora.Net.Account;
using Velmora.Net.Calls;
using VornixSDK.Network.API.Protocol;
using File = System.IO.File;

namespace Velmora.Tests.Net;

/// <summary>How a player stays known to the server, whatever happens on the way.</summary>
public sealed class AccountTests : IDisposable
{
    private readonly OnlineGame online = new();

    private static LoginStatus Status => APIManager.Instance.LoginStatus;

    private static StorageCommon Common => StorageManager.Instance.GetStorage<StorageCommon>();

    private int LoginCount => online.Server.Requests.OfType<CLogin>().Count();

    public void Dispose() => online.Dispose();

    [Fact]
    public void AGuestIsKnownAgainWithoutAQuestion()
    {
        online.LogIn();
        Assert.Equal("logged in, created", online.TakeNews());
        ulong player = Common.PlayerId;
        Assert.NotEqual(0ul, player);

        online.Game.Run(2);
        online.Restart();
        Assert.Equal(LoginStatus.LOGIN, Status);
        online.LogIn();
        Assert.Equal("logged in, fetched", online.TakeNews());

        // The next heart beat finds the token too old, and the game gets a new one by itself.
        online.Game.Host.Clock.Advance(TimeSpan.FromHours(2));
        online.Game.Run(31);
        Assert.Equal((LoginStatus.LOGIN, 2), (Status, LoginCount));
        Assert.Equal(player, Common.PlayerId);
        Assert.Empty(online.Game.Host.Errors);
    }

    /// <summary>The server that comes with the game knows nobody by his address.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnAddressWithItsPasswordIsEnoughWhereTheServerTakesIt(bool isTaken)
    {
        if (isTaken)
        {
            online.Server.Answer<CLogin, SLogin>(static login => login is { Email: "anna@velmora.example", Password: "blue door" }
                ? (ErrorCode.Success, new SLogin { PlayerId = 7, Token = "known" })
                : (ErrorCode.ChecksumError, new SLogin()));
        }

        AccountManager.Instance.LoginWithEmailAndPassword("anna@velmora.example", "blue door", static _ => { });
        online.Game.Run(.5);
        Assert.Equal(isTaken ? 7ul : 0, Common.PlayerId);
    }

    [Fact]
    public void TheServersTimeHolds()
    {
        online.Server.Answer<CHeartBeat, SHeartBeat>(_ => (ErrorCode.Success, new SHeartBeat { Timestamp = APIManager.GetServerTime() + 5000 }));
        online.LogIn();
        ulong own = APIManager.GetServerTime();
        online.Game.Run(31);
        Assert.InRange(APIManager.GetServerTime(), own + 35_500, own + 36_500);

        // The player leaves while the next one is on its way.
        int count = online.Server.Requests.Count;
        online.Game.RunUntil(() => online.Server.Requests.Skip(count).OfType<CHeartBeat>().Any());
        own = APIManager.GetServerTime();
        online.Game.Host.Clock.Advance(TimeSpan.FromMinutes(50));
        online.Game.Run(1);
        Assert.InRange(APIManager.GetServerTime(), own + 3000_000, own + 3002_000);
    }

    /// <summary>Else an event would end for good that goes on for weeks.</summary>
    [Fact]
    public void WhoSetsHisClockAheadIsToldTheServersTime()
    {
        ulong time = (ulong)UnixTime.Now.TotalMilliseconds;
        online.Server.Answer<CHeartBeat, SHeartBeat>(_ => (ErrorCode.Success, new SHeartBeat { Timestamp = time }));
        online.LogIn();
        online.Game.Run(3);
        online.Game.Host.Clock.Advance(TimeSpan.FromDays(30));
        ulong? known = null;
        APIManager.Instance.WhenTimeIsKnown(() => known = APIManager.GetServerTime());
        online.Game.Run(1);
        Assert.InRange(known ?? 0, time, time + 1000);
    }

    [Fact]
    public void WhoFailsWhenTheTimeComesKeepsNobodyFromHearingIt()
    {
        online.LogIn();
        online.Game.Run(2);
        online.Restart();
        int heard = 0;
        APIManager.Instance.WhenTimeIsKnown(static () => throw new InvalidOperationException("I can't."));
        APIManager.Instance.WhenTimeIsKnown(() => heard++);
        online.Game.Run(1);
        Assert.Equal(1, heard);
        Assert.Single(online.Game.Host.Errors);
    }

    /// <summary>Else the account's copy passes for an old one, and what is done elsewhere never comes here.</summary>
    [Fact]
    public void ALateAnswerToTheGuestSaysNothingOfTheAccount()
    {
        online.LogIn();
        AccountManager.Instance.BindFacebook(static _ => { });
        online.Game.Run(1);
        AccountManager.Instance.LogoutWithFacebook(static _ => { });
        online.Game.Run(1);
        online.LogIn();
        OnlineGame.Coins++;
        online.Server.Delay.Luck = new BadLuck();
        OnlineGame.Storage.UploadSoon();
        online.Server.Delay.Luck = null;
        AccountManager.Instance.BindFacebook(static _ => { });
        online.Game.Run(1);
        Assert.True(AccountManager.Instance.HasBindFacebook());
        ulong known = OnlineGame.Storage.RemoteVersionAck;
        online.Server.Delay.Pass(10);
        online.Game.Run(.1);
        Assert.Equal(known, OnlineGame.Storage.RemoteVersionAck);
    }

    /// <summary>He connects while the guest's login is still on its way. Its answer may come first or last.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoConnectsBeforeTheGuestIsLoggedInPlaysInTheAccount(bool isGuestFirst)
    {
        ConnectFacebook();
        ulong player = Common.PlayerId;
        AccountManager.Instance.LogoutWithFacebook(static _ => { });
        online.Game.Run(1);

        online.Server.Delay.Luck = new BadLuck();
        AccountManager.Instance.Login(null);
        online.Server.Delay.Pass(1);
        online.Server.Delay.Luck = isGuestFirst ? online.Server.Delay.Luck : null;
        AccountManager.Instance.BindFacebook(static _ => { });
        online.Game.Run(1);
        online.Server.Delay.Luck = null;
        online.Server.Delay.Pass(2.5);
        online.Game.Run(40);
        online.Server.Delay.Pass(10);
        online.Game.Run(1);
        Assert.Equal((player, true, LoginStatus.LOGIN), (Common.PlayerId, AccountManager.Instance.HasBindFacebook(), Status));
    }

    [Fact]
    public void WhoBreaksOffAtFacebookPlaysOnAsAGuest()
    {
        online.LogIn();
        ConfigurationController.Instance.TestFacebook = TestServiceMood.Cancelled;
        online.TakeNews();
        AccountManager.Instance.BindFacebook(online.Note("connected", "not connected"));
        online.Game.Run(1);
        Assert.Equal(("not connected", LoginStatus.LOGIN), (online.TakeNews(), Status));
    }

    /// <summary>A server that is in trouble must not be overrun by all the games that want to come back.</summary>
    [Fact]
    public void FailedLoginsComeMoreAndMoreSlowly()
    {
        online.LogIn();
        online.Server.Answer<CLogin, SLogin>(_ => (ErrorCode.ServerMaintainingError, new SLogin()));
        online.Game.Host.Clock.Advance(TimeSpan.FromHours(2));
        online.Game.Run(31);
        online.Server.Requests.Clear();
        online.Game.Run(300);
        Assert.InRange(LoginCount, 10, 14);

        online.Server.Answer<CLogin, SLogin>(null);
        online.Game.Run(31);
        Assert.Equal(LoginStatus.LOGIN, Status);
    }

    [Fact]
    public void WhoPlaysElsewhereIsToldSoAndCanComeBack()
    {
        ConnectFacebook();
        online.Server.Call<SLogin>(new CLogin { FacebookToken = online.Server.Requests.OfType<CBindFacebook>().Last().FacebookToken });
        online.TakeNews();
        online.Game.Run(32);
        Assert.Equal(("in use elsewhere", LoginStatus.REFRESH_TOKEN_EXPIRED), (online.TakeNews(), Status));

        // Nothing is left that would be refused again at the next start.
        online.Restart();
        Assert.Equal(LoginStatus.LOGOUT, Status);
        online.LogIn();
        Assert.Equal("logged in, fetched", online.TakeNews());
    }

    /// <summary>Then nobody plays elsewhere, and there is nothing to tell the player.</summary>
    [Fact]
    public void AServerThatHasLostItsMemoryLearnsOfThePlayerByItself()
    {
        online.LogIn();
        online.Game.Run(2);
        online.TakeNews();
        online.Restart(() => online.Server.Forget());
        online.LogIn();
        online.Game.Run(1);
        Assert.Equal(("logged in, created", LoginStatus.LOGIN), (online.TakeNews(), Status));
    }

    /// <summary>A virus scanner or a backup program holds its database.</summary>
    [Fact]
    public void AServerThatCannotOpenAtFirstIsThereLater()
    {
        string folder = Path.Combine(online.Game.Host.DataFolder, "Server");
        File.WriteAllText(folder, "in the way");
        online.LogIn();
        online.Game.Run(100);
        Assert.Equal(("login failed", LoginStatus.LOGOUT), (online.TakeNews(), Status));
        Assert.Single(online.Game.Host.Lines, static line => line.StartsWith("The game plays without its server", StringComparison.Ordinal));

        File.Delete(folder);
        online.Game.Run(60);
        Assert.Equal(("created", LoginStatus.LOGIN), (online.TakeNews(), Status));
    }

    /// <summary>Such as a purchase, while the computer slept or the server lost its data.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatThePlayerWaitsForOutlivesHisLogin(bool isForgotten)
    {
        online.LogIn();
        online.Game.Run(2);
        online.Game.Host.Clock.Advance(TimeSpan.FromHours(2));
        if (isForgotten)
        {
            online.Server.Forget(onlyLogins: true);
        }

        SdkContext.Current.Server.SendAndRenew<SPreparePayment>(new CPreparePayment { ProductId = "coins" }, _ => online.Note("prepared", "")(true));
        online.Game.Run(2);
        Assert.EndsWith("prepared", online.TakeNews());
    }

    /// <summary>He has just heard that he may try again.</summary>
    [Fact]
    public void WhoeverNeedsALoginIsLoggedInAtOnce()
    {
        online.Server.Answer<CLogin, SLogin>(static _ => (ErrorCode.HttpError, new SLogin()));
        online.LogIn();
        online.Game.Run(3);
        online.Server.Answer<CLogin, SLogin>(null);
        SdkContext.Current.Server.SendAndRenew<SPreparePayment>(new CPreparePayment { ProductId = "coins" }, _ => online.Note("prepared", "")(true));
        online.Game.Run(1);
        Assert.Contains("prepared", online.TakeNews(), StringComparison.Ordinal);
    }

    /// <summary>Whoever moves to the server of his household would hear there that he plays elsewhere.</summary>
    [Fact]
    public void ALoginIsOnlyForTheServerThatGaveIt()
    {
        online.LogIn();
        online.Restart(static () => ConfigurationController.Instance.API_Server_URL_Beta = "http://127.0.0.1:9");
        Assert.Equal(LoginStatus.LOGOUT, Status);
        online.Restart();
        Assert.Equal(LoginStatus.LOGIN, Status);
    }

    /// <summary>It lay among the preferences, and others could work out its key.</summary>
    [Fact]
    public void ALoginFromBeforeTheUpdateHolds()
    {
        const string name = "protected.token";
        PreferenceStore.Set(name, "AAECAwQFBgcICQoLR7V1AcXPpm5kw+DUy9Bq6wXeTkMQwUOYujkTFQ==");
        for (int start = 0; start < 2; start++)
        {
            online.Restart();
            Assert.Equal((LoginStatus.LOGIN, false), (Status, PreferenceStore.Has(name)));
        }
    }

    /// <summary>His system has guarded the key until now, and doesn't give it out any more.</summary>
    [Fact]
    public void WhoseKeyIsLostLogsInOnceMore()
    {
        online.LogIn();
        ulong player = Common.PlayerId;
        OnlineGame.Coins = 77;
        online.Game.Run(11);
        online.TakeNews();
        online.Restart(() => online.Game.Host.Device.Key = new byte[32]);
        Assert.Equal(LoginStatus.LOGOUT, Status);
        online.LogIn();
        Assert.Equal(("logged in, fetched", player, 77), (online.TakeNews(), Common.PlayerId, OnlineGame.Coins));
        online.Restart();
        Assert.Equal(LoginStatus.LOGIN, Status);
    }

    /// <summary>Where no system guards the key, it is copied with the data folder. With one login for both machines, neither would hear of the other.</summary>
    [Fact]
    public void ALoginHoldsOnNoOtherMachine()
    {
        online.LogIn();
        var device = online.Game.Host.Device;
        online.Restart(() => (device.Key, device.UniqueId) = (device.Key, "another"));
        Assert.Equal(LoginStatus.LOGOUT, Status);
    }

    /// <summary>Else the game that somebody brings back would go into the account in which he has played last.</summary>
    [Fact]
    public void ALoginIsOnlyForTheSavedGameThatItCameWith()
    {
        string folder = Path.Combine(online.Game.Host.DataFolder, "Preferences"), copy = folder + ".old";
        online.LogIn();
        PreferenceStore.Save();
        Directory.CreateDirectory(copy);
        Array.ForEach(Directory.GetFiles(folder), file => File.Copy(file, Path.Combine(copy, Path.GetFileName(file))));
        online.LogInAnew();
        online.Restart(() =>
        {
            Directory.Delete(folder, recursive: true);
            Directory.Move(copy, folder);
        });
        Assert.Equal(LoginStatus.LOGOUT, Status);
    }

    /// <summary>He chooses between the two games, and what he chooses is the account's from then on.</summary>
    [Theory]
    [InlineData(true, 77)]
    [InlineData(false, 5)]
    public void AFacebookAccountBringsItsOwnGame(bool usesServer, int coins)
    {
        ConnectFacebook();
        ulong player = Common.PlayerId;
        OnlineGame.Coins = 77;
        online.Game.Run(11);

        // On another machine, where he has played as a guest.
        PreferenceStore.DeleteAll();
        online.Restart();
        online.Game.Host.Device.UniqueId = "another";
        online.LogIn();
        Assert.NotEqual(player, Common.PlayerId);
        OnlineGame.Coins = 5;
        online.TakeNews();
        AccountManager.Instance.BindFacebook(online.Note("connected", "not connected"));
        online.Game.Run(1);
        Assert.Equal("conflict", online.TakeNews());

        StorageManager.Instance.ResolveProfileConfict(online.Server.Call<SGetProfile>(new CGetProfile()).Reply.Profile, usesServer);
        online.Game.Run(11);
        Assert.EndsWith("connected", online.TakeNews());
        Assert.Equal((player, coins), (Common.PlayerId, OnlineGame.Coins));
        Assert.Equal(StorageManager.Instance.LocalVersion, online.Server.Call<SGetProfile>(new CGetProfile()).Reply.Profile.Version);
    }

    /// <summary>The last moments of play go to the server first; then nothing of the player is left here, and he finds it all when he comes back.</summary>
    [Fact]
    public void WhoLeavesHisAccountLosesNothing()
    {
        ConfigurationController.Instance.FacebookUser = "";
        Common.DeviceId = "the computer on which he began";
        ConnectFacebook();
        OnlineGame.Coins = 77;
        AccountManager.Instance.LogoutWithFacebook(online.Note("left", "not left"));
        online.Game.Run(1);
        Assert.Equal("emptied, server's taken, left", online.TakeNews());
        Assert.Equal((LoginStatus.LOGOUT, 0ul, false), (Status, Common.PlayerId, AccountManager.Instance.HasBindFacebook()));

        AccountManager.Instance.BindFacebook(online.Note("connected", "not connected"));
        online.Game.Run(1);
        Assert.Equal("conflict", online.TakeNews());
        StorageManager.Instance.ResolveProfileConfict(online.Server.Call<SGetProfile>(new CGetProfile()).Reply.Profile, useServer: true);
        Assert.Equal(("replaced, server's taken, connected", 77), (online.TakeNews(), OnlineGame.Coins));
    }

    [Fact]
    public void WithoutAServerThePlayerIsNotKeptWaiting()
    {
        online.Server.HasNetwork = false;
        online.LogIn();
        Assert.Equal("login failed", online.TakeNews());
        online.Server.HasNetwork = true;
        online.Game.Run(31);
        Assert.Equal(LoginStatus.LOGIN, Status);
    }

    private void ConnectFacebook()
    {
        online.LogIn();
        AccountManager.Instance.BindFacebook(online.Note("connected", "not connected"));
        online.Game.Run(1);
        Assert.Equal("logged in, created, connected, fetched", online.TakeNews());
    }

    /// <summary>No answer comes at once.</summary>
    private sealed class BadLuck : Random
    {
        public override int Next(int maxValue) => maxValue / 2;

        public override double NextDouble() => .5;
    }
}
