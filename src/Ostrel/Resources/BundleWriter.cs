using System.Security.Cryptography;
using System.Text;

namespace Ostrel.Resources;

/// <summary>Makes the file that <see cref="AssetBundle"/> opens.</summary>
/// <param name="name">The bundle's own name: the path of its file, in lower case.</param>
public sealed class BundleWriter(string name)
{
    private readonly List<(int Width, int Height, byte[] Pixels)> _pages = [];
    private readonly SortedDictionary<string, BundleSprite> _sprites = new(StringComparer.OrdinalIgnoreCase);
    private readonly SortedDictionary<string, (string File, byte[] Bytes)> _files = new(StringComparer.OrdinalIgnoreCase);

    /// <param name="width">In pixels.</param>
    /// <param name="height">In pixels.</param>
    /// <param name="pixels">As <see cref="Drawing.Page"/> wants them.</param>
    public void AddPage(int width, int height, byte[] pixels) => _pages.Add((width, height, pixels));

    public void AddSprite(string name, BundleSprite sprite) => _sprites.Add(name, sprite);

    /// <param name="name">The asset's name.</param>
    /// <param name="file">The path of the file that it was authored in, for messages.</param>
    /// <param name="bytes">What stands in it.</param>
    public void AddFile(string name, string file, byte[] bytes) => _files.Add(name, (file, bytes));

    /// <summary>The whole file. The same content always gives the same bytes.</summary>
    public byte[] ToArray()
    {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream, Encoding.UTF8);
        writer.Write(AssetBundle.Mark);
        writer.Write(0u);
        writer.Write(name);
        int offset = 0;
        byte[][] packedPages = new byte[_pages.Count][];
        Parallel.For(0, _pages.Count, i => packedPages[i] = Deflated.Pack(_pages[i].Pixels));
        writer.Write(_pages.Count);
        for (int i = 0; i < _pages.Count; i++)
        {
            writer.Write(_pages[i].Width);
            writer.Write(_pages[i].Height);
            writer.Write(MD5.HashData(packedPages[i]).AsSpan(0, 8));
            WritePlace(packedPages[i]);
        }

        writer.Write(_sprites.Count);
        foreach (var (sprite, description) in _sprites)
        {
            writer.Write(sprite);
            description.Write(writer);
        }

        byte[][] files = [.. _files.Values.Select(static file => file.Bytes)];
        Parallel.For(0, files.Length, i => files[i] = PackIfWorthwhile(files[i]));
        writer.Write(_files.Count);
        foreach (var ((asset, (file, bytes)), stored) in _files.Zip(files))
        {
            writer.Write(asset);
            writer.Write(file);
            writer.Write(bytes.Length);
            WritePlace(stored);
        }

        writer.Write((int)stream.Position + sizeof(int));
        foreach (byte[] part in packedPages.Concat(files))
        {
            writer.Write(part);
        }

        byte[] whole = stream.ToArray();
        BitConverter.TryWriteBytes(whole.AsSpan(sizeof(uint)), AssetBundle.Checksum(whole));
        return whole;

        void WritePlace(byte[] part)
        {
            writer.Write(offset);
            writer.Write(part.Length);
            offset += part.Length;
        }
    }

    /// <summary>Texts get much shorter, sounds don't.</summary>
    private static byte[] PackIfWorthwhile(byte[] bytes) => Deflated.Pack(bytes) is var packed && packed.Length < bytes.Length / 2 ? packed : bytes;
}
