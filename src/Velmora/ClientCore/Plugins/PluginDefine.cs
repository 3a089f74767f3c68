namespace Velmora.ClientCore.Plugins;

/// <summary>Who an outside service is.</summary>
/// <param name="m_PluginParam">Such as the game's id at an ad network.</param>
/// <param name="m_PluginName">Its name in <see cref="Constants"/>.</param>
public sealed record PluginDefine(string m_PluginParam = "", string m_PluginName = "", string m_PluginVersion = "")
{
    public override string ToString() => $"[PluginDefine pluginId({m_PluginParam}), pluginType({m_PluginName}), pluginVersion({m_PluginVersion}))]";
}
