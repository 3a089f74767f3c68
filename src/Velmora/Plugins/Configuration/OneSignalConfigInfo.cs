/*
 * OneSignal's app ID; its JSON key starts with a small letter.
 */
namespace Velmora.Plugins.Configuration;

public sealed class OneSignalConfigInfo : PluginsInfoBase
{
    public string appID = "";
}
