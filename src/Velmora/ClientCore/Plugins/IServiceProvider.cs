namespace Velmora.ClientCore.Plugins;

/// <summary>What all outside services have in common.</summary>
public abstract class IServiceProvider
{
    public PluginDefine m_PluginDefine { get; protected set; } = new();

    public abstract void DisposePlugin(string pluginName);
}
