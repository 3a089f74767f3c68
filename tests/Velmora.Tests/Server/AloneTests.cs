/*
 * Runs a windowless game against a GameServer behind a WebDoor on this machine, and checks when
 * APIManager reports a network. Begin sets the address and loads the saves, then LogIn and Ask
 * send calls whose callbacks set a result. Both go through WaitUntil, which runs frames until its
 * condition holds.
 */
using System.Diagnostics;
using Ostrel.Resources;
using Ostrel.Windowless;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Settings;
using Velmora.Net.Account;
using Velmora.Net.Calls;
using Velmora.Protocol;
using Velmora.Server;
using Velmora.Server.Alone;
using Velmora.Tests.ClientCore.Storage;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Tests.Server;

/// <summary>A game and a server that meet on a network. Both need the machine's own threads, which other tests would keep busy.</summary>
[Collection(nameof(UndisturbedTests))]
public sealed class AloneTests : IDisposable
{
    private readonly WindowlessGame game = new(ContentLocation.Find());

    public void Dispose() => game.Dispose();

    [Fact]
    public async Task TheGamePlaysOnOfflineUntilTheServerIsThere()
    {
        using var server = new GameServer(Path.Combine(game.Host.DataFolder, "Far"), DevelopmentSecret.Value, () => game.Host.Clock.UtcNow, game.Host.Lines.Add);
        string address;
        // Port 0 lets the system pick a free one, and door.Address then names it. The server
        // outlives the door, so only the line goes away.
        await using (var door = await WebDoor.Open(server, "http://127.0.0.1:0"))
        {
            address = door.Address;
            Begin(address);
            Assert.True(LogIn());
        }

        // Nobody is there any more; the game notices and doesn't wait for it.
        Assert.False(Ask());
        WaitUntil(() => !APIManager.Instance.HasNetwork);
        Assert.False(Ask());

        // Opens at the old address, since the game has been told no other.
        await using (await WebDoor.Open(server, address))
        {
            WaitUntil(() => APIManager.Instance.HasNetwork);
            Assert.True(Ask());
        }
    }

    [Theory]
    [InlineData("https://game.velmora.example", true)]
    [InlineData("http://game.velmora.example", false)]
    [InlineData("http://8.8.8.8", false)]
    [InlineData("http://192.168.1.20:5180", true)]
    [InlineData("http://localhost:5180", true)]
    [InlineData("the kitchen", false)]
    public void PlayersTokensNeverCrossTheInternetInTheOpen(string address, bool isUsed)
    {
        var settings = ConfigurationController.Instance;
        (settings.version, settings.API_Server_URL_Release, settings.API_Server_Secret_Release) = (VersionStatus.RELEASE, address, "sesame");
        Assert.Equal(isUsed, APIManager.Instance.HasNetwork);
    }

    private static void Begin(string address)
    {
        ConfigurationController.Instance.API_Server_URL_Beta = address;
        _ = APIManager.Instance;
        Saves.Load();
    }

    private bool LogIn()
    {
        // Null stands for no answer yet, so a refusal ends the wait as well as a success.
        bool? works = null;
        AccountManager.Instance.Login(answer => works = answer);
        WaitUntil(() => works != null);
        return works!.Value;
    }

    private bool Ask()
    {
        bool? works = null;
        SdkContext.Current.Server.Send<SListMail>(new CListMail(), _ => works = true, (_, _, _) => works = false);
        WaitUntil(() => works != null);
        return works!.Value;
    }

    /// <summary>Real time passes, too.</summary>
    private void WaitUntil(Func<bool> condition)
    {
        var clock = Stopwatch.StartNew();
        while (!condition())
        {
            // Ends the test after two minutes of real time where it would otherwise wait for ever.
            Assert.InRange(clock.Elapsed.TotalMinutes, 0, 2);
            game.Frame();
            Thread.Sleep(2);
        }
    }
}
