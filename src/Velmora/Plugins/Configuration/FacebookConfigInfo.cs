/*
 * Facebook's app ID, read from the case-sensitive JSON key "AppID".
 */
namespace Velmora.Plugins.Configuration;

public sealed class FacebookConfigInfo : PluginsInfoBase
{
    public string AppID = "";
}
