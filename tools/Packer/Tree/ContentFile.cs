using System.Security.Cryptography;
using System.Text;

namespace Packer.Tree;

/// <summary>A file of the content.</summary>
/// <param name="Path">Where it lies, for reading and for messages.</param>
/// <param name="Name">The resource name without its folder, in the authored letter case.</param>
/// <param name="Bytes">What stands in it.</param>
internal sealed record ContentFile(string Path, string Name, byte[] Bytes)
{
    public byte[] Digest => field ??= MD5.HashData(Bytes);

    public string Extension { get; } = System.IO.Path.GetExtension(Path).ToLowerInvariant();

    public bool IsPicture => Extension is ".svg" or ".png";

    /// <summary>The developer's own settings, if some of them lie over this record.</summary>
    public ContentFile? Local { get; init; }

    /// <summary>The line on which a name of a JSON file stands first.</summary>
    public int FindLine(string name)
    {
        string text = Encoding.UTF8.GetString(Bytes);
        return text.AsSpan(0, Math.Max(0, text.IndexOf($"\"{name}\"", StringComparison.Ordinal))).Count('\n') + 1;
    }
}
