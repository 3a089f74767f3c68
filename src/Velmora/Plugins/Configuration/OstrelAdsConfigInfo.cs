using Velmora.ClientCore.Plugins;

namespace Velmora.Plugins.Configuration;

public sealed class OstrelAdsConfigInfo : AdsPluginInfoBase
{
    public string iOSAppID = "";
    public string AndroidAppID = "";

    public OstrelAdsConfigInfo() => pluginName = Constants.OstrelAds;
}
