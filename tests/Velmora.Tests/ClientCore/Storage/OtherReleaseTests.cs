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
        TakeOnlineGame(game.ToJsonString(), 99);
        online.Game.Run(200);
        Assert.Equal("replaced, server's taken", online.TakeNews());
        Assert.True(APIManager.Instance.HasLogin);
        Assert.Equal(DeviceHelper.GetDeviceModel(), OnlineGame.Storage.GetStorage<StorageCommon>().DeviceModel);
    }

    /// <summary>It goes with the game in which it came, wherever it is played, and with no other.</summary>
    [Fact]
    public void WhatOnlyANewerReleaseKnowsIsNotLost()
    {
        const string chapter = """{"mainTaskID":1,"style":"blue"}""", root = "\"StorageGarden\":{\"trees\":[{\"height\":1.50}]}";
        online.LogIn();
        TakeOnlineGame(JsonNode.Parse(Saves.PlayElsewhere())!.ToJsonString()
            .Replace("\"allTask\":[]", $"\"allTask\":[{chapter}]", StringComparison.Ordinal)
            .Replace("\"rateUs\":", "\"sings\":true,\"rateUs\":", StringComparison.Ordinal)[..^1] + $",{root}}}", 99);
        online.Restart();
        OnlineGame.Coins = 5;
        online.LogIn();
        online.Game.Run(12);
        string copy = online.Server.Call<SGetProfile>(new CGetProfile()).Reply.Profile.Json;
        Assert.Contains("\"coin\":5", copy);
        Assert.All(["\"sings\":true", "\"style\":\"blue\"", root], text => Assert.Contains(text, copy));

        TakeOnlineGame("""{"StorageDeco":{"commonData":{"dances":true}}}""", 999);
        copy = OnlineGame.Storage.ToJson();
        Assert.Contains("\"dances\":true", copy);
        Assert.All(["sings", "style", "StorageGarden"], text => Assert.DoesNotContain(text, copy));
        OnlineGame.Storage.ClearAll();
        Assert.DoesNotContain("dances", OnlineGame.Storage.ToJson());
    }

    private static void TakeOnlineGame(string json, ulong version) =>
        OnlineGame.Storage.ResolveProfileConfict(new Profile { Json = json, Version = version }, useServer: true);
}
