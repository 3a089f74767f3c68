using System.Text.Json.Nodes;
using Velmora.ClientCore.Machine;
using Velmora.ClientCore.Storage.Records;
using Velmora.Net.Calls;
using Velmora.Tests.Net;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Tests.ClientCore.Storage;

/// <summary>A player's game goes back and forth between machines of which one is updated first.</summary>
public sealed class OtherReleaseTests : IDisposable
{
    private readonly OnlineGame online = new();

    public void Dispose() => online.Dispose();

    /// <summary>What the copy says of the machine that it comes from says nothing of this one: it isn't updated, and nobody is logged out.</summary>
    [Theory]
    [InlineData("999")]
    [InlineData("999000000")]
    public void ACopyOfAnotherReleaseIsNoUpdate(string version)
    {
        online.LogIn();
        online.Game.Run(5);
        online.TakeNews();
        var game = JsonNode.Parse(Saves.PlayElsewhere())!;
        (game["StorageCommon"]!["naviveVersion"], game["StorageCommon"]!["deviceModel"]) = (version, "a sofa");
        OnlineGame.Storage.ResolveProfileConfict(new Profile { Json = game.ToJsonString(), Version = 99 }, useServer: true);
        online.Game.Run(200);
        Assert.Equal("replaced, server's taken", online.TakeNews());
        Assert.True(APIManager.Instance.HasLogin);
        Assert.Equal(DeviceHelper.GetDeviceModel(), OnlineGame.Storage.GetStorage<StorageCommon>().DeviceModel);
    }
}
