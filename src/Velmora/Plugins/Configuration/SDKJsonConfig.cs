namespace Velmora.Plugins.Configuration;

/// <summary>Another form of the configuration: it names the classes of the services.</summary>
/// <param name="managed">Those that are written in C#.</param>
/// <param name="native">Those behind the bridge.</param>
public sealed record SDKJsonConfig(SDKJsonConfig.PluginJsonConfig[] managed, SDKJsonConfig.PluginJsonConfig[] native)
{
    /// <param name="services">What it offers, from <see cref="ClientCore.Plugins.Constants"/>.</param>
    public sealed record PluginJsonConfig(string id, string className, int[] services, string appId);
}
