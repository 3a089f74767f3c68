namespace Velmora.Plugins.Configuration;

/// <summary>What one outside service is told when it starts.</summary>
public abstract class PluginsInfoBase;
