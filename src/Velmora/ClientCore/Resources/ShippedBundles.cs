using Ostrel.Hosting;
using Ostrel.Preferences;
using Velmora.ClientCore.Files;
using Velmora.ClientCore.Versions;

namespace Velmora.ClientCore.Resources;

/// <summary>Copies the bundles that came with the game into the download folder, from where it loads them.</summary>
public static class ShippedBundles
{
    /// <summary>Lists the bundles as they were copied last. One that the download folder holds in another version was fetched since then, and stays.</summary>
    private static string CopiedFile => $"{FilePathTools.persistentDataPath_Platform}/Shipped.txt";

    /// <summary>Copies what the game has brought anew, and what is missing or of the wrong length.</summary>
    /// <returns>Short steps that yield the share that is done.</returns>
    public static IEnumerator<float> CopyChanged()
    {
        var manager = VersionManager.Instance;
        var shipped = VersionManager.ReadBuiltIn();
        bool isSameGame = manager.LoadLocalVersionFile() && manager.LocalVersion.Version == shipped.Version;
        var copied = (isSameGame ? VersionInfo.TryLoad(CopiedFile) : null) ?? new VersionInfo();
        var changed = shipped.ResGroups
            .SelectMany(group => group.Value.AssetBundles.Keys.Select(name => (Group: group.Key, Name: name)))
            .Where(bundle => !IsInPlace(bundle.Group, bundle.Name))
            .ToArray();
        for (int i = 0; i < changed.Length; i++)
        {
            yield return (float)i / changed.Length;
            var (group, name) = changed[i];
            if (TryCopy(name))
            {
                manager.LocalVersion.Take(shipped, group, name);
                copied.Take(shipped, group, name);
            }
        }

        if (changed.Length > 0)
        {
            manager.LocalVersion.Version = shipped.Version;
            NoteCopied(copied);
        }

        yield return 1;

        bool IsInPlace(string group, string name)
        {
            string? hash = shipped.Find(group, name)?.HashString;
            var file = new FileInfo(FilePathTools.GetBundleLoadPath(name));
            return file.Exists && copied.Find(group, name)?.HashString == hash
                && (manager.LocalVersion.Find(group, name)?.HashString != hash
                    || file.Length == new FileInfo(FilePathTools.Join(FilePathTools.streamingAssetsPath_Platform, name)).Length);
        }
    }

    /// <summary>Copies one bundle; false when there is no room for it, that fails or the game has none of that name.</summary>
    public static bool TryCopy(string bundle)
    {
        try
        {
            var source = new FileInfo(FilePathTools.Join(FilePathTools.streamingAssetsPath_Platform, bundle));
            if (!source.Exists || PreferenceStore.IsFailing || !DiskRoom.HasFor(source.Length, RunningGame.Current.Host.DataFolder))
            {
                return false;
            }

            string target = FilePathTools.GetBundleLoadPath(bundle);
            FilePathTools.CopyFile(source.FullName, target + ".new");
            File.SetAttributes(target + ".new", FileAttributes.Normal);
            File.Move(target + ".new", target, overwrite: true);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{bundle} can't be copied: {error.Message}");
            return false;
        }
    }

    /// <summary>Where that fails, as on a full disk, the game starts all the same; the next start copies again.</summary>
    private static void NoteCopied(VersionInfo copied)
    {
        try
        {
            VersionManager.Instance.SaveVersionFile();
            File.WriteAllText(CopiedFile, copied.ToJson());
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The copied bundles can't be noted: {error.Message}");
        }
    }
}
