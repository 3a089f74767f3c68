using System.Text.Encodings.Web;
using System.Text.Json;
using Ostrel.Hosting;
using Velmora.ClientCore.Utilities;

namespace Velmora.ClientCore.Versions;

/// <summary>A version file: every bundle by resource group, with the digest of its file.</summary>
public sealed class VersionInfo
{
    private static readonly JsonSerializerOptions Format = new()
    {
        IncludeFields = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    /// <summary>A text such as "v1_0_0".</summary>
    public string? Version;

    /// <summary>The groups by name, in the order of the file.</summary>
    public OrderedDictionary<string, VersionItemInfo> ResGroups = [];

    /// <summary>Null when the text is no version file.</summary>
    public static VersionInfo? TryParse(string text)
    {
        try
        {
            var info = JsonSerializer.Deserialize<VersionInfo>(text, Format);
            if (info != null)
            {
                info.ResGroups ??= [];
                foreach (var (name, group) in info.ResGroups)
                {
                    (group ?? throw new JsonException($"The group '{name}' is empty.")).AssetBundles ??= [];
                }
            }

            return info;
        }
        catch (JsonException error)
        {
            Log.Warning($"A list of versions can't be read: {error.Message}");
            return null;
        }
    }

    /// <summary>Null when the file is missing, can't be read or is no version file.</summary>
    public static VersionInfo? TryLoad(string file)
    {
        try
        {
            return File.Exists(file) ? TryParse(File.ReadAllText(file)) : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"A list of versions can't be read: {error.Message}");
            return null;
        }
    }

    public string ToJson() => JsonSerializer.Serialize(this, Format);

    /// <summary>A group that is there already changes nothing.</summary>
    public void Add(string key, VersionItemInfo group)
    {
        if (!ResGroups.TryAdd(key, group))
        {
            DebugUtil.Log("资源组重名:" + key);
        }
    }

    public List<string> GetAssetBundlesByKey(string key) =>
        ResGroups.TryGetValue(key, out var group) ? [.. group.AssetBundles.Keys] : [];

    /// <summary>The name of the bundle that is filed under a name, or the empty text.</summary>
    public string GetAssetBundleByKeyAndName(string key, string? name) => Find(key, name)?.AssetBundleName ?? "";

    /// <summary>The digest of a bundle, or the empty text and a line in the log.</summary>
    public string GetAssetBundleHash(string key, string? name)
    {
        if (Find(key, name) is { } info)
        {
            return info.HashString ?? "";
        }

        bool isAsked = ResGroups.ContainsKey(key) && !string.IsNullOrEmpty(name);
        DebugUtil.Log($"GetAssetBundleHash error{(isAsked ? "2" : "")}:{key}->{name}");
        return "";
    }

    /// <summary>Takes a bundle's record over from another version file, with its group if that is new here.</summary>
    public void Take(VersionInfo from, string key, string name)
    {
        var source = from.ResGroups[key];
        if (!ResGroups.TryGetValue(key, out var group))
        {
            Add(key, group = new VersionItemInfo { Version = source.Version, UpdateWholeGroup = source.UpdateWholeGroup });
        }

        group.Refresh(name, source.AssetBundles[name]);
    }

    /// <summary>Says of a bundle what another version file says, which may be nothing.</summary>
    /// <returns>Whether that is a change.</returns>
    public bool Revert(string name, VersionInfo to)
    {
        foreach (var (key, group) in ResGroups)
        {
            if (group.AssetBundles.TryGetValue(name, out var info) && to.Find(key, name) is var other && other?.HashString != info.HashString)
            {
                if (other is { } known)
                {
                    group.Refresh(name, known);
                }
                else
                {
                    group.AssetBundles.Remove(name);
                }

                return true;
            }
        }

        return false;
    }

    /// <summary>What the first group that has a bundle says about it; the default record when none has it.</summary>
    public AssetBundleInfo Find(string name)
    {
        foreach (var group in ResGroups.Values)
        {
            if (group.AssetBundles.TryGetValue(name, out var info))
            {
                return info;
            }
        }

        return default;
    }

    /// <summary>What the file says about a bundle, or null.</summary>
    public AssetBundleInfo? Find(string key, string? name) =>
        !string.IsNullOrEmpty(name) && ResGroups.TryGetValue(key, out var group) && group.AssetBundles.TryGetValue(name, out var info) ? info : null;
}
