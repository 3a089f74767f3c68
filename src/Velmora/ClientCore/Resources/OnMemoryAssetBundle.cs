using Ostrel.Resources;

namespace Velmora.ClientCore.Resources;

/// <summary>An opened bundle and how many loads still need it.</summary>
public sealed class OnMemoryAssetBundle(AssetBundle bundle)
{
    public AssetBundle Bundle => bundle;

    public string AssetBundleName => bundle.Name;

    public int RefCount { get; private set; }

    public void AddRef() => RefCount++;

    public void Unload() => RefCount--;
}
