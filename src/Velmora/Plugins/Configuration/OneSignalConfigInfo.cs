using Velmora.ClientCore.Plugins;

namespace Velmora.Plugins.Configuration;

public sealed class OneSignalConfigInfo : PluginsInfoBase
{
    public string appID = "";

    public OneSignalConfigInfo() => pluginName = Constants.OneSignal;
}
