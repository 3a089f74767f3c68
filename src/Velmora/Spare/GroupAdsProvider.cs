/*
 * Puts several ad services behind one: showing an ad and asking for readiness stop at the first
 * service that answers true, while preloading reaches them all.
 */
using Velmora.ClientCore.Plugins;
using Velmora.Plugins.Ads;
using Velmora.Plugins.Groups;

namespace Velmora.Spare;

public sealed class GroupAdsProvider : GroupServiceProvider<IAdsProvider>
{
    /// <summary>Has the first one show the ad that can.</summary>
    public bool PlayAds(AdsUnitDefine param) => m_AllService.Exists(service => service.PlayAds(param));

    /// <summary>
    /// False for an empty group.
    /// </summary>
    public bool IsAdsReady(AdsUnitDefine adsUnit) => m_AllService.Exists(service => service.IsAdsReady(adsUnit));

    public void PreloadAds() => m_AllService.ForEach(static service => service.PreloadAds());
}
