using Velmora.ClientCore.Plugins;

namespace Velmora.Plugins.Configuration;

public sealed class FirebaseConfigInfo : PluginsInfoBase
{
    public FirebaseConfigInfo() => pluginName = Constants.FireBase;
}
