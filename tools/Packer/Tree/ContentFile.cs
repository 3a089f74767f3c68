using System.Security.Cryptography;

namespace Packer.Tree;

/// <summary>A file of the content.</summary>
/// <param name="Path">Where it lies, for reading and for messages.</param>
/// <param name="Name">The resource name without its folder, in the authored letter case.</param>
/// <param name="Bytes">What stands in it.</param>
internal sealed record ContentFile(string Path, string Name, byte[] Bytes)
{
    public byte[] Digest { get; } = MD5.HashData(Bytes);

    public string Extension { get; } = System.IO.Path.GetExtension(Path).ToLowerInvariant();

    public bool IsPicture => Extension is ".svg" or ".png";
}
