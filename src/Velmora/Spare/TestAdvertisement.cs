using Ostrel.Scenes;
using Ostrel.Templates;
using Velmora.Plugins.Networks.OstrelAds;

namespace Velmora.Spare;

/// <summary>Shows an ad of the engine's maker as soon as it stands in a scene.</summary>
public sealed class TestAdvertisement : StageletBehaviour
{
    /// <summary>To be set before the first frame.</summary>
    [RuntimeOnly]
    public IOstrelAdsClient? client { get; set; }

    protected override void OnStart() => client?.Show(OstrelAdsPlugin.PLACEMENT_INTERSTITIAL, static _ => { });
}
