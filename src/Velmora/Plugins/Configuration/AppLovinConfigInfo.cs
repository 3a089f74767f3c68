/*
 * AppLovin's SDK key, shared by both platforms, and the zones of each as plain strings; a key that
 * the JSON omits leaves its field empty.
 */
namespace Velmora.Plugins.Configuration;

public sealed class AppLovinConfigInfo : AdsPluginInfoBase
{
    public string SDKKey = "";
    public string iOSBannerZones = "";
    public string iOSInterstitialZones = "";
    public string iOSRewardZones = "";
    public string AndroidBannerZones = "";
    public string AndroidInterstitialZones = "";
    public string AndroidRewardZones = "";
}
