/*
 * Chartboost's app ID and secret per platform; both support switches stay false unless the JSON
 * sets them.
 */
namespace Velmora.Plugins.Configuration;

public sealed class ChartboostConfigInfo : AdsPluginInfoBase
{
    public string iOSAppID = "";
    public string iOSAppSecret = "";
    public string AndroidAppID = "";
    public string AndroidAppSecret = "";
    public bool supportRewardVideo;
    public bool supportInterstitial;
}
