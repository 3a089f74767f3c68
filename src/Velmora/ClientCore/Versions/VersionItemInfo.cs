using Velmora.ClientCore.Utilities;

namespace Velmora.ClientCore.Versions;

/// <summary>A resource group of a version file.</summary>
public sealed class VersionItemInfo
{
    /// <summary>The bundles by name, in the order of the file.</summary>
    public OrderedDictionary<string, AssetBundleInfo> AssetBundles = [];

    public string? Version;

    /// <summary>Whether an update always takes every changed bundle of the group, or only the one asked for.</summary>
    public bool UpdateWholeGroup;

    /// <summary>A name that is there already changes nothing.</summary>
    public void Add(string name, AssetBundleInfo info)
    {
        if (!AssetBundles.TryAdd(name, info))
        {
            DebugUtil.Log("AssetBundle重名:" + name);
        }
    }

    /// <summary>Takes over all bundles of another group instead of its own.</summary>
    public void Refresh(OrderedDictionary<string, AssetBundleInfo> remoteDict) => AssetBundles = new(remoteDict);

    public void Refresh(string name, AssetBundleInfo info) => AssetBundles[name] = info;
}
