using Velmora.ClientCore.Account;
using Velmora.ClientCore.Storage.Records;
using Velmora.Net.Calls;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Tests.Net;

/// <summary>How a player stays known to the server, whatever happens on the way.</summary>
public sealed class AccountTests : IDisposable
{
    private readonly OnlineGame online = new();

    private static LoginStatus Status => APIManager.Instance.LoginStatus;

    public void Dispose() => online.Dispose();

    [Fact]
    public void AGuestIsKnownAgainWithoutAQuestion()
    {
        online.LogIn();
        Assert.Equal("logged in, created", online.TakeNews());
        ulong player = OnlineGame.Storage.GetStorage<StorageCommon>().PlayerId;
        Assert.NotEqual(0ul, player);

        online.Game.Run(2);
        online.Restart();
        Assert.Equal(LoginStatus.LOGIN, Status);
        online.LogIn();
        Assert.Equal("logged in", online.TakeNews());

        // The first heart beat comes when the token is old; the game gets a new one by itself.
        online.Game.Host.Clock.Advance(TimeSpan.FromHours(2));
        online.Game.Run(31);
        Assert.Equal((LoginStatus.LOGIN, 2), (Status, online.Server.Requests.OfType<CLogin>().Count()));
        Assert.Equal(player, OnlineGame.Storage.GetStorage<StorageCommon>().PlayerId);
        Assert.Empty(online.Game.Host.Errors);
    }
}
