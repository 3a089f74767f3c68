using Ostrel.Resources;
using Velmora.ClientCore.Files;
using Velmora.ClientCore.Singletons;
using Velmora.ClientCore.Utilities;

namespace Velmora.ClientCore.Versions;

/// <summary>Knows which versions of the bundles lie in the download folder, and which the content server has.</summary>
public sealed partial class VersionManager : Manager<VersionManager>
{
    /// <summary>What the bundles of the download folder are, once <see cref="LoadLocalVersionFile"/> has run; until then those that came with the game.</summary>
    public VersionInfo LocalVersion { get; private set; } = new();

    private static string LocalFile => $"{FilePathTools.persistentDataPath_Platform}/Version.txt";

    /// <summary>A new copy of the version file that came with the game; an empty one when there is none.</summary>
    public static VersionInfo ReadBuiltIn() =>
        PackagedResources.Load<TextAsset>("versionfile/Version") is { } file && VersionInfo.TryParse(file.Text) is { } version ? version : new VersionInfo();

    /// <summary>Reads the local copy; when it is missing, damaged or of another release, the built-in file takes its place.</summary>
    /// <returns>Whether there was a copy of this release.</returns>
    public bool LoadLocalVersionFile()
    {
        var (stored, builtIn) = (VersionInfo.TryLoad(LocalFile), ReadBuiltIn());
        bool isOurs = stored != null && stored.Version == builtIn.Version;
        LocalVersion = isOurs ? stored! : builtIn;
        return isOurs;
    }

    /// <summary>What the local file says about a bundle; the default record when it lists none of that name.</summary>
    public AssetBundleInfo GetAssetBundleInfo(string assetBundleName) => LocalVersion.Find(assetBundleName);

    /// <summary>The names of all bundles of a group.</summary>
    public List<string> GetFilesInGroup(string groupName) => LocalVersion.GetAssetBundlesByKey(groupName);

    public void SaveVersionFile()
    {
        FilePathTools.CreateDirectory(LocalFile);
        DebugUtil.Log("write version:" + LocalFile);
        File.WriteAllText(LocalFile + ".new", LocalVersion.ToJson() + "\n");
        File.Move(LocalFile + ".new", LocalFile, overwrite: true);
    }

    protected override void InitImmediately() => LocalVersion = ReadBuiltIn();
}
