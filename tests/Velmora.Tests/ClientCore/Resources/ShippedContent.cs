/*
 * Builds a temporary content folder for the tests. Each Add packs texts into an encrypted bundle,
 * enters its hash and needs in the version list and writes that list out again, so the folder is
 * complete after each call; Dispose deletes it.
 */
using System.Text;
using Ostrel.Resources;
using Velmora.ClientCore.Files;
using Velmora.ClientCore.Versions;

namespace Velmora.Tests.ClientCore.Resources;

/// <summary>A small game content of text files, packed as the packer does it.</summary>
internal sealed class ShippedContent : IDisposable
{
    private readonly VersionInfo version = new() { Version = "v1_0_0" };

    public string Folder { get; } = Directory.CreateTempSubdirectory("content-").FullName;

    public string Version
    {
        // Reaches the disk with the next Add.
        set => version.Version = value;
    }

    /// <summary>Packs a bundle and lists it; an asset is "name=text".</summary>
    public void Add(string bundle, string[] assets, params string[] dependencies)
    {
        var writer = new BundleWriter(bundle);
        // Split at the first '=' alone, so a text may hold more of them: "a=b=c" gives a and b=c.
        foreach (string[] asset in assets.Select(asset => asset.Split('=', 2)))
        {
            writer.AddFile(asset[0], $"{asset[0]}.txt", Encoding.UTF8.GetBytes(asset[1]));
        }

        string file = Path.Combine(Folder, FilePathTools.targetName, bundle);
        // Written before the list entry is made, because the hash is taken from the encrypted file
        // on disk.
        Write(file, EncryptDecrypt.EncryptBytes(writer.ToArray())!);
        if (!version.ResGroups.TryGetValue("ResCommon", out var group))
        {
            version.Add("ResCommon", group = new VersionItemInfo());
        }

        // Replaces the entry if the bundle is added again.
        group.Refresh(bundle, new AssetBundleInfo
        {
            AssetBundleName = bundle,
            DependenciesBundleNames = dependencies,
            HashString = AssetUtils.BuildFileMd5(file),
        });
        var packaged = new BundleWriter("packaged/versionfile.ab");
        packaged.AddFile("Version", "Version.txt", Encoding.UTF8.GetBytes(version.ToJson()));
        Write(Path.Combine(Folder, "packaged/versionfile.ab"), packaged.ToArray());
    }

    public void Dispose() => Directory.Delete(Folder, recursive: true);

    private static void Write(string file, byte[] bytes)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, bytes);
    }
}
