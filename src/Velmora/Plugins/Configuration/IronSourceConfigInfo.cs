/*
 * One IronSource app key per platform, empty where the JSON omits it.
 */
namespace Velmora.Plugins.Configuration;

public sealed class IronSourceConfigInfo : AdsPluginInfoBase
{
    public string iOSAppKey = "";
    public string AndroidAppKey = "";
}
