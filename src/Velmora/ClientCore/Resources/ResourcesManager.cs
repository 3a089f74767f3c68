using System.Security.Cryptography;
using Ostrel.Drawing;
using Ostrel.Hosting;
using Ostrel.Resources;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.Timing;
using Velmora.ClientCore.Collections;
using Velmora.ClientCore.Files;
using Velmora.ClientCore.Settings;
using Velmora.ClientCore.Singletons;
using Velmora.ClientCore.Utilities;
using Velmora.ClientCore.Versions;

namespace Velmora.ClientCore.Resources;

/// <summary>
/// Loads everything that screens show or play. "A/B/Name" is the asset "name" of the bundle "a/b.ab"; letter
/// case doesn't matter. What is loaded is shared: make copies of templates, destroy nothing.
/// </summary>
public sealed class ResourcesManager : Manager<ResourcesManager>, IAssetSource
{
    private readonly Dictionary<string, CacheObject> dicCacheObject = [];
    private readonly Dictionary<string, SpriteAtlas?> loadedAtlasDict = [];
    private int bundleCacheDuration = 20;
    private int objectCacheDuration = 120;
    private bool alwaysCache;
    private bool useSdAtlas;

    public ResourcesManager() => AssetConfigController.Instance.UseAssetBundle = true;

    public OnMemoryAssetBundleManager AssetBundleCache { get; } = new();

    /// <summary>The asset, or null and a line in the developers' log when it is missing.</summary>
    public T? LoadResource<T>(string name)
        where T : class => (T?)TryLoad(typeof(T), name);

    public object? TryLoad(Type type, string name)
    {
        string path = FilePathTools.NormalizePath(name).ToLowerInvariant();
        if (path.StartsWith(PackagedResources.Folder + "/", StringComparison.Ordinal))
        {
            return PackagedResources.Instance.TryLoad(type, path);
        }

        if (dicCacheObject.TryGetValue(path, out var cached) && type.IsInstanceOfType(cached.Obj.Alive()))
        {
            return cached.Obj;
        }

        if (!alwaysCache)
        {
            TryClearCache();
        }

        return SubLoadResource(type, path);
    }

    /// <summary>
    /// Has a worker open the bundles of assets that are needed soon: a large one would hold a frame up. What can't be opened is tried again, and
    /// told, when it is needed.
    /// </summary>
    public async Task OpenAhead(params string[] names)
    {
        var missing = new HashSet<string>();
        foreach (string name in names)
        {
            FindMissing(new TreeFolder { fullPath = FilePathTools.NormalizePath(name).ToLowerInvariant() }.path + ".ab", missing);
        }

        var places = missing.ToDictionary(static path => path, GetFolder);
        var opened = await RunningGame.Current.Host.Work(() => places.Select(place => TryRead(place.Key, place.Value, out _)).ToList());
        foreach (var bundle in opened.OfType<AssetBundle>().Where(bundle => !AssetBundleCache.CheckAssetBundleExists(bundle.Name)))
        {
            AssetBundleCache.AddAssetBundle(bundle);
        }
    }

    /// <summary>All pictures of a folder, such as "ResCommon/Export/UI". An atlas that is missing once counts as missing from then on.</summary>
    public SpriteAtlas? LoadSpriteAtlas(string name)
    {
        name = useSdAtlas ? name + ".SD" : name;
        if (!loadedAtlasDict.TryGetValue(name, out var atlas))
        {
            loadedAtlasDict[name] = atlas = LoadResource<SpriteAtlas>($"{name}/{Path.GetFileName(name)}");
        }

        return atlas;
    }

    public Sprite? GetSprite(string atlasPath, string spriteName)
    {
        var atlas = LoadSpriteAtlas(atlasPath);
        if (atlas == null)
        {
            DebugUtil.Log($"sprite load error:{atlasPath}:{spriteName}");
        }

        return atlas?.TryGetSprite(spriteName);
    }

    public void SetBundleCacheDuration(int seconds) => bundleCacheDuration = seconds;

    public void SetObjectCacheDuration(int seconds) => objectCacheDuration = seconds;

    /// <summary>While it is on, nothing is let go before <see cref="Clear"/>.</summary>
    public void SetAlwaysCache(bool isOn) => alwaysCache = isOn;

    public void UseSDAtlas(bool isOn) => useSdAtlas = isOn;

    /// <summary>Lets go of all loaded assets and opened bundles; atlases stay.</summary>
    public void Clear()
    {
        dicCacheObject.Clear();

        // Loads of before have no share in the bundles that are opened from now on.
        StopAllRoutines();
        AssetBundleCache.Clear();
    }

    /// <summary>Gives back the memory of everything that nobody holds any more, bit by bit: the music plays on meanwhile.</summary>
    public void UnLoadAllCache() => GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);

    /// <summary>Has those of some bundles that were fetched give way to the game's own ones, since something in them can't be read.</summary>
    /// <returns>Whether there are such ones, so that a second attempt is worthwhile.</returns>
    public bool TryGiveWay(IEnumerable<string> bundles)
    {
        bool isWorthwhile = ShippedBundles.TryPassOver(bundles);
        if (isWorthwhile)
        {
            Clear();
        }

        return isWorthwhile;
    }

    private object? SubLoadResource(Type type, string path)
    {
        var (folder, name) = new TreeFolder { fullPath = path };
        if (!AssetConfigController.Instance.UseAssetBundle || folder.Length == 0)
        {
            return null;
        }

        var bundles = new OrderedDictionary<string, AssetBundle?>();
        var bundle = LoadBundle(folder + ".ab", bundles);
        object? obj = null;
        try
        {
            obj = bundle?.TryLoad(type, name);
        }
        catch (Exception error) when (error is TemplateException or InvalidDataException)
        {
            Log.Error($"{path}: {error.Message}");
            if (TryGiveWay(bundles.Keys))
            {
                return SubLoadResource(type, path);
            }
        }

        if (obj == null)
        {
            DebugUtil.Log("Asset not found at path:" + path);
        }
        else
        {
            dicCacheObject[path] = new CacheObject(obj, (float)Clock.Now);
        }

        if (!alwaysCache)
        {
            StartRoutine(UnloadAssetbundle([.. bundles.Where(entry => entry.Value != null).Select(entry => entry.Key)]));
        }

        return obj;
    }

    /// <summary>Opens a bundle with all that it needs. Each counts as used once by this load.</summary>
    /// <param name="path">The bundle's name.</param>
    /// <param name="bundles">Those that this load has come to already; a circle ends there.</param>
    private AssetBundle? LoadBundle(string path, OrderedDictionary<string, AssetBundle?> bundles)
    {
        if (bundles.TryGetValue(path, out var bundle))
        {
            return bundle;
        }

        if (!AssetBundleCache.CheckAssetBundleExists(path))
        {
            AssetBundleCache.AddAssetBundle(OpenBundle(path));
        }

        bundles[path] = bundle = AssetBundleCache.GetAssetBundle(path);
        if (bundle != null)
        {
            foreach (string dependency in VersionManager.Instance.GetAssetBundleInfo(path).DependenciesBundleNames ?? [])
            {
                LoadBundle(dependency, bundles);
            }
        }

        return bundle;
    }

    /// <summary>Adds a bundle and all that it needs, unless they are open.</summary>
    private void FindMissing(string path, HashSet<string> missing)
    {
        if (!AssetBundleCache.CheckAssetBundleExists(path) && missing.Add(path))
        {
            foreach (string dependency in VersionManager.Instance.GetAssetBundleInfo(path).DependenciesBundleNames ?? [])
            {
                FindMissing(dependency, missing);
            }
        }
    }

    /// <summary>In place of a file that is missing or damaged, the game's own one is taken, and copied if the disk allows it.</summary>
    internal AssetBundle? OpenBundle(string path)
    {
        string folder = GetFolder(path);
        var bundle = TryOpen(path, folder);
        if (bundle == null && folder != FilePathTools.streamingAssetsPath_Platform)
        {
            ShippedBundles.Restore(path);
            bundle = TryOpen(path, FilePathTools.streamingAssetsPath_Platform);
        }

        return bundle;
    }

    private static string GetFolder(string path) =>
        ShippedBundles.IsPassedOver(path) ? FilePathTools.streamingAssetsPath_Platform : FilePathTools.persistentDataPath_Platform;

    private AssetBundle? TryOpen(string path, string folder)
    {
        var bundle = TryRead(path, folder, out string? mistake);
        if (mistake != null)
        {
            Log.Warning($"{path}: {mistake}");
        }

        return bundle;
    }

    /// <summary>Any thread may do that.</summary>
    private AssetBundle? TryRead(string path, string folder, out string? mistake)
    {
        mistake = null;
        try
        {
            byte[]? bytes = AssetUtils.RijndaelDecryptFile(FilePathTools.Join(folder, path));
            var bundle = bytes == null ? null : new AssetBundle(bytes, this);
            return bundle == null || bundle.Name == path ? bundle : throw new InvalidDataException($"The bundle is named '{bundle.Name}'.");
        }
        catch (Exception error) when (error is CryptographicException or InvalidDataException or IOException or UnauthorizedAccessException)
        {
            mistake = error.Message;
            return null;
        }
    }

    private IEnumerator<Wait> UnloadAssetbundle(string[] list)
    {
        yield return Wait.Seconds(bundleCacheDuration);
        foreach (string name in list)
        {
            AssetBundleCache.Unload(name);
        }
    }

    private void TryClearCache()
    {
        foreach (var (path, cached) in dicCacheObject)
        {
            if (Clock.Now - cached.Time > objectCacheDuration)
            {
                dicCacheObject.Remove(path);
            }
        }
    }
}
