/*
 * One app ID per platform, beside the inherited ad shares.
 */
namespace Velmora.Plugins.Configuration;

public sealed class OstrelAdsConfigInfo : AdsPluginInfoBase
{
    public string iOSAppID = "";
    public string AndroidAppID = "";
}
