using System.Security.Cryptography;
using System.Text;

namespace Packer.Tree;

/// <summary>A folder of the content, which becomes one bundle.</summary>
internal sealed class ContentFolder(string path, FolderSettings settings, List<ContentFile> files)
{
    /// <summary>Below the content folder, with '/' and in the authored letter case.</summary>
    public string Path => path;

    public FolderSettings Settings => settings;

    /// <summary>Its own files.</summary>
    public List<ContentFile> Files => files;

    /// <summary>Files that it holds under further names; their pictures keep the settings of their own folder.</summary>
    public List<(string Name, ContentFile File, ContentFolder Home)> Linked { get; } = [];

    public string BundleName { get; } = path.ToLowerInvariant() + ".ab";

    /// <summary>Whether it belongs to what the game needs before any bundle.</summary>
    public bool IsPackaged => BundleName.StartsWith("packaged", StringComparison.Ordinal);

    /// <summary>Changes whenever the bundle has to be made anew.</summary>
    public string GetDigest(byte[] recipe)
    {
        using var digest = IncrementalHash.CreateHash(HashAlgorithmName.MD5);
        digest.AppendData(recipe);
        digest.AppendData(Encoding.UTF8.GetBytes($"{Settings.Scale} {BundleName}"));
        foreach (var file in Files)
        {
            Append(file.Name, file);
        }

        foreach (var (name, file, home) in Linked)
        {
            Append(name, file);
            digest.AppendData(Encoding.UTF8.GetBytes(home.Settings.Find(file.Name).ToString()));
        }

        return Convert.ToHexStringLower(digest.GetHashAndReset());

        void Append(string name, ContentFile file)
        {
            digest.AppendData(Encoding.UTF8.GetBytes($"\n{name}{file.Extension}"));
            digest.AppendData(file.Digest);
        }
    }
}
