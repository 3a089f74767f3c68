using Velmora.ClientCore.Plugins;
using Velmora.Plugins.TestAds;

namespace Velmora.Plugins.Ads;

/// <summary>The ad networks that the game can use.</summary>
internal static class AdNetworks
{
    private static readonly Dictionary<string, Func<AdsEventDispatcher, ITestAds, IAdsProvider>> Makers = new()
    {
    };

    /// <returns>Null for a name that nobody has.</returns>
    public static IAdsProvider? TryCreate(string name, AdsEventDispatcher reports, ITestAds ads) =>
        Makers.GetValueOrDefault(name)?.Invoke(reports, ads);
}
