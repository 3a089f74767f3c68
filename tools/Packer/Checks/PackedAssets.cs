/*
 * Loads assets from the packed bundles on disk and notes on the way which bundle asked for which.
 * TryLoad keeps a stack of the bundles being read; as every AssetBundle gets this object as its
 * source, a load that a template sets off can come back here and find its reader on top. GetNeeds
 * knows just what was loaded so far, so it must be asked after the loads.
 */
using Ostrel.Resources;
using Ostrel.Templates;
using Velmora.ClientCore.Files;

namespace Packer.Checks;

/// <summary>Reads the packed bundles as the game does, and remembers which of them need which.</summary>
internal sealed class PackedAssets(Func<string, string> locate) : IAssetSource
{
    private readonly Dictionary<string, AssetBundle?> _bundles = [];
    private readonly Stack<string> _readers = new();
    private readonly HashSet<(Type, string)> _open = [];
    private readonly Dictionary<string, SortedSet<string>> _needs = [];

    /// <summary>The bundles from which the templates of a bundle take something.</summary>
    public string[] GetNeeds(string bundle) => _needs.TryGetValue(bundle, out var needs) ? [.. needs] : [];

    public object? TryLoad(Type type, string path)
    {
        path = FilePathTools.NormalizePath(path).ToLowerInvariant();
        int end = path.LastIndexOf('/');
        if (end < 0)
        {
            return null;
        }

        // "A/B/c" becomes the bundle "a/b.ab" and, in it, the name "c".
        string bundle = path[..end] + ".ab";
        // A bundle's use of itself and of packaged bundles is not noted as a need.
        if (_readers.TryPeek(out string? reader) && reader != bundle && !bundle.StartsWith(PackagedResources.Folder, StringComparison.Ordinal))
        {
            (_needs.TryGetValue(reader, out var needs) ? needs : _needs[reader] = new SortedSet<string>(StringComparer.Ordinal)).Add(bundle);
        }

        // A pair that is still open has come round to itself, and would recurse without end.
        if (!_open.Add((type, path)))
        {
            throw new FormatException($"'{path}' takes itself in.");
        }

        _readers.Push(bundle);
        try
        {
            return TryOpen(bundle)?.TryLoad(type, path[(end + 1)..]);
        }
        finally
        {
            _readers.Pop();
            _open.Remove((type, path));
        }
    }

    private AssetBundle? TryOpen(string bundle)
    {
        // A missing file is remembered as null, so the disk is asked once per bundle.
        if (!_bundles.TryGetValue(bundle, out var opened))
        {
            string file = locate(bundle);
            byte[]? bytes = File.Exists(file) ? File.ReadAllBytes(file) : null;
            bool isPlain = bundle.StartsWith(PackagedResources.Folder, StringComparison.Ordinal);
            _bundles[bundle] = opened = bytes == null ? null : new AssetBundle(isPlain ? bytes : EncryptDecrypt.DecryptBytes(bytes)!, this);
        }

        return opened;
    }
}
