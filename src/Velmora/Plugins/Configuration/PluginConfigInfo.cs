namespace Velmora.Plugins.Configuration;

/// <summary>Which outside services this build uses.</summary>
public sealed class PluginConfigInfo
{
    public int maxAdsInstancesForOnePlugin;

    /// <summary>By their names.</summary>
    public Dictionary<string, PluginsInfoBase> m_Map = [];
}
