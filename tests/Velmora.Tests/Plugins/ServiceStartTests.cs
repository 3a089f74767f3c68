/*
 * Checks the start of the SDK for an invited player, and how the settings of the services are
 * read. The first test runs in a whole game, whose errors it looks at in the end; the second needs
 * only the parser.
 */
using System.Text.Json;
using Velmora.AppShell.Ads;
using Velmora.ClientCore.Announcements;
using Velmora.ClientCore.Announcements.Events;
using Velmora.ClientCore.Settings;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.ClientCore.Utilities;
using Velmora.Plugins;
using Velmora.Plugins.Configuration;
using Velmora.Tests.AppShell;
using Velmora.Tests.ClientCore.Storage;

namespace Velmora.Tests.Plugins;

public sealed class ServiceStartTests : IDisposable
{
    private readonly WindowGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void AnInvitedPlayerBringsTheNumberOfHisHost()
    {
        Saves.Load();
        // Kept in the written form of the number. The store and the link must both give the plain
        // 42 again.
        ConfigurationController.Instance.InvitedBy = Utils.PlayerIdToString(42);
        string? link = null;
        EventManager.Instance.Subscribe<DeepLinkEvent>(one => link = one.rawData!["invitor"]);
        SDK.Instance.Initialize(TestAdNetwork.Instance);
        var ads = SDK.Instance.m_AdsManager;
        // A second start must change nothing: the manager made by the first one is still there
        // below.
        SDK.Instance.Initialize(TestAdNetwork.Instance);
        game.Game.Run(.2);
        Assert.Equal("42", StorageManager.Instance.GetStorage<StorageCommon>().InviteCode);
        Assert.Equal("42", link);
        Assert.Same(ads, SDK.Instance.m_AdsManager);
        Assert.Empty(game.Game.Host.Errors);
    }

    /// <summary>
    /// In the first row a number written as text is accepted, and unknown names are dropped, among
    /// them "adjust", as case counts. A missing map is an empty one, but a missing number is an
    /// error, and so is a value of the wrong kind for a known service.
    /// </summary>
    [Theory]
    [InlineData("""{"maxAdsInstancesForOnePlugin":"3","m_Map":{"FaceBook":{"AppID":"1","more":2},"Other":{},"adjust":{}}}""", "3 FaceBook")]
    [InlineData("""{"maxAdsInstancesForOnePlugin":1}""", "1 ")]
    [InlineData("""{"m_Map":{"FaceBook":{}}}""", null)]
    [InlineData("""{"maxAdsInstancesForOnePlugin":1,"m_Map":{"Adjust":{"events":1}}}""", null)]
    [InlineData("", null)]
    public void SettingsNameTheServicesExactly(string json, string? expected)
    {
        if (expected == null)
        {
            Assert.ThrowsAny<JsonException>(() => PluginsInfoManager.Parse(json));
        }
        else
        {
            var info = PluginsInfoManager.Parse(json);
            Assert.Equal(expected, $"{info.maxAdsInstancesForOnePlugin} {string.Join(',', info.m_Map.Keys)}");
        }
    }
}
