using Velmora.ClientCore.Plugins;
using Velmora.ClientCore.Utilities;
using Velmora.Plugins.Ads;
using Velmora.Tests.AppShell;

namespace Velmora.Tests.Plugins;

public sealed class AdShareTests : IDisposable
{
    private readonly WindowGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>However many ads a network has ready. Of its own the oldest goes first, and whoever has no share is never chosen.</summary>
    [Fact]
    public void NetworksShowAdsByTheirShares()
    {
        AdConfig.Instance.UpdateAdConfig([new(Constants.Admob, 30), new(Constants.IronSource, 10), new(Constants.AppLovin, 0)]);
        var ready = ((string[])[Constants.AppLovin, Constants.IronSource, Constants.Admob, Constants.IronSource, Constants.IronSource])
            .Select(static name => new AdsUnitDefine { m_PluginName = name, m_Type = AD_Type.RewardVideo }).ToList();
        int google = 0;
        for (int i = 0; i < 4000; i++)
        {
            List<AdsUnitDefine> left = [.. ready];
            var chosen = AdDispatcher.PickAdsUnitDefine(left);
            Assert.Same(ready.Find(unit => unit.m_PluginName == chosen!.m_PluginName), chosen);
            Assert.Equal(4, left.Count);
            google += chosen == ready[2] ? 1 : 0;
        }

        Assert.InRange(google, 2900, 3100);
        Assert.Null(AdDispatcher.PickAdsUnitDefine([ready[0]]));
    }

    /// <summary>What the server says holds at once, and after a new start. A table in which nobody has a share is a mistake, and so is a damaged one.</summary>
    [Theory]
    [InlineData(null, "Chartboost 7")]
    [InlineData("{}", "")]
    [InlineData("{\"Chartboost\":", "Admob 30, Chartboost 10, IronSource 15, OstrelAds 15, AudienceNetWork 20, AppLovin 10")]
    [InlineData("null", "Admob 30, Chartboost 10, IronSource 15, OstrelAds 15, AudienceNetWork 20, AppLovin 10")]
    public void TheServerDividesTheAds(string? damage, string later)
    {
        AdConfig.Instance.UpdateAdConfig([new(Constants.Admob, 0), new(Constants.Chartboost, 7)]);
        AdConfig.Instance.UpdateAdConfig([new(Constants.Admob, 0)]);
        Assert.Equal("Chartboost 7", Shares);
        if (damage != null)
        {
            Utils.SaveToLocal(AdConfig.AdGlobalKey, damage);
        }

        game.Game.Restart();
        Assert.Equal(later, Shares);
    }

    private static string Shares => string.Join(", ", AdConfig.Instance.AdWeight.Select(static share => $"{share.Key} {share.Value}"));
}
