using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.Sound;
using Ostrel.Templates;

namespace Ostrel.Resources;

/// <summary>
/// An opened bundle: all assets of one folder of the content. Each is made when it is first asked for and then
/// shared. What was taken out lives on when the bundle is closed.
/// </summary>
public sealed class AssetBundle
{
    /// <summary>The first four bytes of each bundle: "OST" and the number of the format. The checksum of all that follows comes next.</summary>
    public const uint Mark = 0x32_54_53_4F;

    private readonly byte[] _bytes;
    private readonly IAssetSource _assets;
    private readonly Dictionary<(Type, string), object> _loaded = [];
    private readonly Dictionary<string, BundleSprite> _sprites = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<string, (string File, int Length, ReadOnlyMemory<byte> Stored)> _files = new(StringComparer.OrdinalIgnoreCase);
    private readonly (ulong Digest, int Width, int Height, ReadOnlyMemory<byte> Packed)[] _pages;

    /// <param name="bytes">The whole file; kept, and not to be changed any more.</param>
    /// <param name="assets">Where templates find what they name.</param>
    /// <exception cref="InvalidDataException">It is no bundle, or damaged.</exception>
    public AssetBundle(byte[] bytes, IAssetSource assets)
    {
        if (bytes.Length < 8 || BitConverter.ToUInt32(bytes) != Mark || BitConverter.ToUInt32(bytes, 4) != Checksum(bytes))
        {
            throw new InvalidDataException("This is no bundle, or a damaged one.");
        }

        _bytes = bytes;
        _assets = assets;
        using var reader = new BinaryReader(new MemoryStream(bytes, 8, bytes.Length - 8), Encoding.UTF8);
        Name = reader.ReadString();
        var pages = new (ulong Digest, int Width, int Height, int Offset, int Length)[reader.ReadInt32()];
        foreach (ref var page in pages.AsSpan())
        {
            (page.Width, page.Height, page.Digest) = (reader.ReadInt32(), reader.ReadInt32(), reader.ReadUInt64());
            (page.Offset, page.Length) = (reader.ReadInt32(), reader.ReadInt32());
        }

        for (int count = reader.ReadInt32(); count > 0; count--)
        {
            _sprites.Add(reader.ReadString(), BundleSprite.Read(reader));
        }

        var files = new (string Name, string File, int Length, int Offset, int StoredLength)[reader.ReadInt32()];
        foreach (ref var file in files.AsSpan())
        {
            file = (reader.ReadString(), reader.ReadString(), reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32());
        }

        var data = bytes.AsMemory(reader.ReadInt32());
        _pages = Array.ConvertAll(pages, page => (page.Digest, page.Width, page.Height, (ReadOnlyMemory<byte>)data.Slice(page.Offset, page.Length)));
        foreach (var (name, file, length, offset, storedLength) in files)
        {
            _files.Add(name, (file, length, data.Slice(offset, storedLength)));
        }
    }

    /// <summary>The path of its file below the folder of all bundles, in lower case.</summary>
    public string Name { get; }

    /// <summary>The names of the templates in it.</summary>
    public IEnumerable<string> Templates => GetNames(".xml");

    /// <summary>The names of its files of one kind, such as ".json".</summary>
    public IEnumerable<string> GetNames(string extension) =>
        _files.Where(file => file.Value.File.EndsWith(extension, StringComparison.OrdinalIgnoreCase)).Select(static file => file.Key);

    /// <summary>The asset of a name, in any letter case, as a type; null when there is none.</summary>
    /// <exception cref="TemplateException">A template that cannot be read.</exception>
    /// <exception cref="InvalidDataException">Something else than a sound, asked for as one.</exception>
    public object? TryLoad(Type type, string name)
    {
        var key = (type, name.ToLowerInvariant());
        if (_loaded.TryGetValue(key, out object? asset))
        {
            return asset;
        }

        asset = Create(type, name);
        if (asset != null)
        {
            _loaded[key] = asset;
        }

        return asset;
    }

    /// <summary>Of everything behind the checksum itself.</summary>
    internal static uint Checksum(ReadOnlySpan<byte> bytes)
    {
        uint sum = uint.MaxValue;
        bytes = bytes[8..];
        foreach (ulong part in MemoryMarshal.Cast<byte, ulong>(bytes))
        {
            sum = BitOperations.Crc32C(sum, part);
        }

        foreach (byte last in bytes[(bytes.Length & ~7)..])
        {
            sum = BitOperations.Crc32C(sum, last);
        }

        return sum;
    }

    private object? Create(Type type, string name)
    {
        if (type == typeof(Sprite))
        {
            return _sprites.TryGetValue(name, out var sprite) ? sprite.Create(name, GetPage(sprite.Page)) : null;
        }

        if (type == typeof(SpriteAtlas))
        {
            return _sprites.Count == 0 || !Path.GetFileNameWithoutExtension(Name).Equals(name, StringComparison.OrdinalIgnoreCase)
                ? null
                : new SpriteAtlas(name, _sprites.Keys.ToDictionary(key => key, key => (Sprite)TryLoad(typeof(Sprite), key)!, StringComparer.OrdinalIgnoreCase));
        }

        if (!_files.TryGetValue(name, out var file))
        {
            return null;
        }

        var bytes = Unpack(file.Stored, file.Length);
        if (type == typeof(byte[]))
        {
            return bytes.ToArray();
        }

        if (type == typeof(AudioClip))
        {
            return new AudioClip(name, bytes);
        }

        if (type == typeof(TextAsset))
        {
            return new TextAsset(name, bytes);
        }

        string text = Encoding.UTF8.GetString(bytes.Span);
        return type == typeof(Scenode) ? new TemplateReader(ComponentTypes.Known, _assets).Read(text, file.File)
            : TextAssets.TryParse(type, text, file.File, _assets);
    }

    /// <summary>What would not have got much shorter was stored as it is.</summary>
    private static ReadOnlyMemory<byte> Unpack(ReadOnlyMemory<byte> stored, int length)
    {
        if (stored.Length == length)
        {
            return stored;
        }

        byte[] bytes = new byte[length];
        Deflated.Unpack(stored, bytes);
        return bytes;
    }

    private Page GetPage(int number)
    {
        var (digest, width, height, packed) = _pages[number];
        return BundlePages.Get(digest, width, height, packed);
    }
}
