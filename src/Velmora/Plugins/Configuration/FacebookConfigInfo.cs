using Velmora.ClientCore.Plugins;

namespace Velmora.Plugins.Configuration;

public sealed class FacebookConfigInfo : PluginsInfoBase
{
    public string AppID = "";

    public FacebookConfigInfo() => pluginName = Constants.FaceBook;
}
