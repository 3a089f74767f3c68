using Velmora.ClientCore.Plugins;
using Velmora.Plugins.Networks.AdColony;
using Velmora.Plugins.Networks.Admob;
using Velmora.Plugins.Networks.AppLovin;
using Velmora.Plugins.Networks.Audience;
using Velmora.Plugins.Networks.Chartboost;
using Velmora.Plugins.Networks.IronSource;
using Velmora.Plugins.Networks.OstrelAds;
using Velmora.Plugins.TestAds;

namespace Velmora.Plugins.Ads;

/// <summary>The ad networks that the game can use. Each speaks with a stand-in for the network's own client: a real one takes its place here.</summary>
internal static class AdNetworks
{
    private static readonly Dictionary<string, Func<AdsEventDispatcher, ITestAds, IAdsProvider>> Makers = new()
    {
        [Constants.Admob] = static (reports, ads) => new AdmobPlugin(reports, new TestAdmob(ads)),
        [Constants.Audience] = static (reports, ads) => new AudiencePlugin(reports, new TestAudience(ads)),
        [Constants.AdColony] = static (reports, ads) => new AdColonyPlugin(reports, new TestAdColony(ads)),
        [Constants.Chartboost] = static (reports, ads) => new ChartboostPlugin(reports, new TestChartboost(ads)),
        [Constants.IronSource] = static (reports, ads) => new IronSourcePlugin(reports, new TestIronSource(ads)),
        [Constants.AppLovin] = static (reports, _) => new AppLovinPlugin(reports, AppLovinListener.main),
        [Constants.OstrelAds] = static (reports, ads) => new OstrelAdsPlugin(reports, new TestOstrelAds(ads)),
    };

    /// <returns>Null for a name that nobody has.</returns>
    public static IAdsProvider? TryCreate(string name, AdsEventDispatcher reports, ITestAds ads) =>
        Makers.GetValueOrDefault(name)?.Invoke(reports, ads);
}
