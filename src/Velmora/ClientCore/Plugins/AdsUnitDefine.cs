namespace Velmora.ClientCore.Plugins;

/// <summary>One place for an ad at one network. Two of them are the same only if they are the same object.</summary>
public sealed class AdsUnitDefine
{
    /// <summary>The network's name for the place.</summary>
    public string m_PluginParam = "";

    /// <summary>The network, by its name in <see cref="Constants"/>.</summary>
    public string m_PluginName = "";
    public string m_Placement = "";
    public AD_Type m_Type;

    /// <summary>Whether it is used up once it was shown.</summary>
    public bool m_DestorySelf = true;

    private string? _key;

    public string GetKey() => _key ??= $"{m_PluginParam}@{m_PluginName}";
}
