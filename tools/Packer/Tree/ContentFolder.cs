using System.Security.Cryptography;
using System.Text;

namespace Packer.Tree;

/// <summary>A folder of the content, which becomes one bundle.</summary>
internal sealed class ContentFolder(string path, FolderSettings settings, ContentFile[] files)
{
    /// <summary>Below the content folder, with '/' and in the authored letter case.</summary>
    public string Path => path;

    public FolderSettings Settings => settings;

    /// <summary>The files that lie in it.</summary>
    public IReadOnlyList<ContentFile> Files => files;

    /// <summary>What its bundle holds: its own files, and those that it has links to.</summary>
    public List<Entry> Entries { get; } =
        [.. files.Select(file => new Entry(file.Name, file, settings.Find(file.Name), settings.Scale))];

    public string BundleName { get; } = path.ToLowerInvariant() + ".ab";

    /// <summary>Whether it belongs to what the game needs before any bundle.</summary>
    public bool IsPackaged => BundleName.StartsWith("packaged", StringComparison.Ordinal);

    /// <summary>Changes whenever the bundle has to be made anew.</summary>
    public string GetDigest(byte[] recipe)
    {
        using var digest = IncrementalHash.CreateHash(HashAlgorithmName.MD5);
        digest.AppendData(recipe);
        digest.AppendData(Encoding.UTF8.GetBytes(BundleName));
        foreach (var (name, file, picture, scale) in Entries)
        {
            digest.AppendData(Encoding.UTF8.GetBytes(file.IsPicture ? $"\n{name}{file.Extension} {picture} {scale}" : $"\n{name}{file.Extension}"));
            digest.AppendData(file.Digest);
        }

        return Convert.ToHexStringLower(digest.GetHashAndReset());
    }
}
