/*
 * AdColony's app and zone IDs per platform, filled from JSON by field name.
 */
namespace Velmora.Plugins.Configuration;

public sealed class AdColonyConfigInfo : AdsPluginInfoBase
{
    public string AndroidAppID = "";
    public string AndroidZoneID = "";
    public string iOSAppID = "";
    public string iOSZoneID = "";
}
