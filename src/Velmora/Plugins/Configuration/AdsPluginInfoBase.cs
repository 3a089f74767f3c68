namespace Velmora.Plugins.Configuration;

/// <summary>The same for an ad network, with its share of the ads until the server says otherwise.</summary>
public abstract class AdsPluginInfoBase : PluginsInfoBase
{
    /// <summary>Of the videos.</summary>
    public int adsWeight;
    public int interstitialWeight;
}
