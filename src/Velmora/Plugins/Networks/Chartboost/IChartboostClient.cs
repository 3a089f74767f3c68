using Velmora.ClientCore.Plugins;

namespace Velmora.Plugins.Networks.Chartboost;

/// <summary>What the game uses of Chartboost, always at the default location.</summary>
public interface IChartboostClient
{
    /// <param name="shouldDisplay">Asked before an ad of this kind is shown.</param>
    void Start(string appId, string appSignature, NetworkListener<ChartboostEvent> listener, Func<AD_Type, bool> shouldDisplay);

    /// <summary>Whether the client sees to the next picture by itself.</summary>
    void SetAutoCacheAds(bool isOn);

    /// <summary>Tells who chooses between the networks.</summary>
    void SetMediation(string name, string version);

    void Cache(AD_Type kind);

    bool HasAd(AD_Type kind);

    void Show(AD_Type kind);
}
