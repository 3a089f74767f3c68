namespace Velmora.Plugins.Configuration;

/// <summary>There is nothing to tell it: the game uses it if this is there.</summary>
public sealed class FirebaseConfigInfo : PluginsInfoBase;
