using Ostrel.Hosting;
using Ostrel.Templates;

namespace Ostrel.Resources;

/// <summary>
/// What the game needs before any bundle has been copied or fetched: the folder "Packaged" of the content,
/// read from where the game is installed. Names are paths below that folder, with or without "Packaged/" in front.
/// </summary>
public sealed class PackagedResources : IAssetSource
{
    public const string Folder = "packaged";

    private static readonly PerGame<PackagedResources> Only = new(() => new PackagedResources());

    private readonly Dictionary<string, AssetBundle?> _bundles = [];

    private PackagedResources()
    {
    }

    public static PackagedResources Instance => Only.Value;

    /// <summary>The asset, or null when there is none; a damaged one is logged.</summary>
    public static T? Load<T>(string name)
        where T : class => (T?)Instance.TryLoad(typeof(T), name);

    public object? TryLoad(Type type, string path)
    {
        string name = path.Replace('\\', '/').ToLowerInvariant();
        name = name.StartsWith(Folder + "/", StringComparison.Ordinal) ? name : $"{Folder}/{name}";
        int end = name.LastIndexOf('/');
        try
        {
            return TryOpen(name[..end] + ".ab")?.TryLoad(type, name[(end + 1)..]);
        }
        catch (Exception error) when (error is TemplateException or InvalidDataException or IOException)
        {
            Log.Error($"{path}: {error.Message}");
            return null;
        }
    }

    /// <summary>Lets everything be read anew.</summary>
    /// <param name="exceptFolder">What lies in it stays the same.</param>
    public void Clear(string? exceptFolder = null)
    {
        string kept = $"{Folder}/{exceptFolder}.ab";
        foreach (string bundle in _bundles.Keys.Where(bundle => !bundle.Equals(kept, StringComparison.OrdinalIgnoreCase)))
        {
            _bundles.Remove(bundle);
        }
    }

    private AssetBundle? TryOpen(string bundle)
    {
        if (!_bundles.TryGetValue(bundle, out var opened))
        {
            string file = Path.Combine(RunningGame.Current.Host.ContentFolder, bundle);
            _bundles[bundle] = opened = File.Exists(file) ? new AssetBundle(File.ReadAllBytes(file), this) : null;
        }

        return opened;
    }
}
