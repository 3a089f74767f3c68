/*
 * Checks what the game makes of answers from the server, the store and its own modules. Each test
 * first sets up the source, by a canned server reply, a price function or a delegate, and then
 * asks through the same calls that the game uses. Errors are read from the host's log.
 */
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Account;
using Velmora.Tests.Net;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Tests.AppShell;

public sealed class ServiceTests : IDisposable
{
    private readonly OnlineGame online = new(hasServices: true);

    public void Dispose() => online.Dispose();

    /// <summary>Whatever the server answers, the start goes on; only settings that can be read are taken over.</summary>
    [Theory]
    [InlineData("""{"ad/global":{"one":3},"ad/reward_video":"{\"cap\":2}","other":1}""", """ad/reward_video {"cap":2} ad/global {"one":3}""")]
    [InlineData("""{"ad":{"global":{"one":3}}}""", "")]
    [InlineData("""[1]""", "")]
    [InlineData("""{"ad/global":""", "")]
    [InlineData("", "")]
    [InlineData(null, "")]
    public void AdsTakeOverWhatTheServerSends(string? json, string taken)
    {
        // Null stands for a failed request; the empty string is a successful one with nothing in
        // it.
        online.Server.Answer<CGetConfig, SGetConfig>(_ => json == null
            ? (ErrorCode.NetworkError, new SGetConfig())
            : (ErrorCode.Success, new SGetConfig { Config = new ClientConfig { Json = json } }));
        var ads = new Ads();
        TessalyCommon.Instance.SetInstances(ads);
        int calls = 0;
        TessalyCommon.Instance.UpdateAdConfigs(() => calls++);
        online.Game.Run(.1);
        Assert.Equal(1, calls);
        // The object is passed on as it is, the JSON inside a string is unwrapped, and "other" is
        // left out. Reward videos come first although the server sent them second.
        Assert.Equal(taken, string.Join(' ', ads.Settings));
    }

    [Theory]
    [InlineData(1, "0,99 €", 0)]
    [InlineData(2, "", 0)] // Not on sale in this country.
    [InlineData(999, "", 1)]
    public void PackagesCostWhatTheStoreAsks(int package, string price, int errors)
    {
        SdkContext.Current.StorePrice = product => product == "velmora.coins1" ? "0,99 €" : "";
        Assert.Equal(price, TessalyCommon.Instance.GetLocalePriceStringByID(package));
        // A known package without a price is no error; an unknown one logs one.
        Assert.Equal(errors, online.Game.Host.Errors.Count());
    }

    [Fact]
    public void WindowsAskForTheLevelWhetherAnybodyKnowsItOrNot()
    {
        ModuleCaller.getLevel = null;
        Assert.Equal(-1, ModuleCaller.GetLevel());
        ModuleCaller.getLevel = static () => 7;
        Assert.Equal(7, Popupbase.GetLevel());
        ModuleCaller.getLevel = static () => throw new InvalidOperationException("nobody is home");
        // No delegate and a failing one both give -1, but the failure is logged.
        Assert.Equal(-1, ModuleCaller.GetLevel());
        Assert.Contains(online.Game.Host.Lines, static line => line.Contains("ModuleCaller _getLevel error:") && line.Contains("nobody is home"));
    }

    private sealed class Ads : TessalyAdBase
    {
        public List<string> Settings { get; } = [];

        public override void UpdateConfig(string name, string json) => Settings.Add($"{name} {json}");
    }
}
