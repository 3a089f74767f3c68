using Ostrel.Resources;

namespace Velmora.ClientCore.Resources;

/// <summary>The opened bundles by their names. What was taken out of one lives on when it is closed.</summary>
public sealed class OnMemoryAssetBundleManager
{
    private readonly Dictionary<string, OnMemoryAssetBundle> onMemoryAssetbundleDictionary = [];

    /// <summary>Files a bundle that nobody uses yet.</summary>
    public void AddAssetBundle(AssetBundle? bundle)
    {
        if (bundle != null)
        {
            onMemoryAssetbundleDictionary.Add(bundle.Name, new OnMemoryAssetBundle(bundle));
        }
    }

    /// <summary>The bundle, which gets one more user; null when it isn't open.</summary>
    public AssetBundle? GetAssetBundle(string name)
    {
        if (!onMemoryAssetbundleDictionary.TryGetValue(name, out var entry))
        {
            return null;
        }

        entry.AddRef();
        return entry.Bundle;
    }

    public bool CheckAssetBundleExists(string name) => onMemoryAssetbundleDictionary.ContainsKey(name);

    public string[] GetNoOnMemoryNames(string[] names) => Array.FindAll(names, name => !CheckAssetBundleExists(name));

    /// <summary>One user less; without any the bundle is closed.</summary>
    public void Unload(string name)
    {
        if (onMemoryAssetbundleDictionary.TryGetValue(name, out var entry))
        {
            entry.Unload();
            if (entry.RefCount <= 0)
            {
                onMemoryAssetbundleDictionary.Remove(name);
            }
        }
    }

    public void Clear() => onMemoryAssetbundleDictionary.Clear();
}
