namespace Velmora.ClientCore.Versions;

/// <summary>What a version file says about a bundle. The default value stands for one that no group lists.</summary>
public struct AssetBundleInfo
{
    /// <summary>The same text as the key under which it is filed, such as "rescommon/export/configs.ab".</summary>
    public string? AssetBundleName;

    /// <summary>Bundles that have to be open before an asset is taken out of this one.</summary>
    public string[]? DependenciesBundleNames;

    /// <summary>The MD5 digest of the file, in lower-case hexadecimal digits.</summary>
    public string? HashString;

    public uint Crc;
}
