using Ostrel.Hosting;
using Ostrel.Preferences;
using Velmora.ClientCore.Files;
using Velmora.ClientCore.Versions;

namespace Velmora.ClientCore.Resources;

/// <summary>
/// Copies the bundles that came with the game into the download folder, from where it loads them. One that can't be copied is read from where the game
/// is installed.
/// </summary>
public static class ShippedBundles
{
    /// <summary>The digests of bundles that are read from where the game is installed, whatever the download folder holds. Null until all have been copied: so are all.</summary>
    private static readonly PerGame<HashSet<string?>?> PassedOver = new();

    private static string Folder => FilePathTools.persistentDataPath_Platform;

    /// <summary>Lists the bundles as they were copied last. One that the download folder holds in another version was fetched since then, and stays.</summary>
    private static string CopiedFile => $"{Folder}/Shipped.txt";

    /// <summary>
    /// Copies what the game has brought anew, and what is missing or of the wrong length. Nothing of another release stays, nor of what was fetched for it.
    /// </summary>
    /// <returns>Short steps that yield the share that is done.</returns>
    public static IEnumerator<float> CopyFilesToDownloadPath()
    {
        var manager = VersionManager.Instance;
        var shipped = VersionManager.ReadBuiltIn();
        bool isSameGame = manager.LoadLocalVersionFile();
        if (!isSameGame && Directory.Exists(Folder))
        {
            foreach (string file in Directory.GetFiles(Folder, "*", new EnumerationOptions { RecurseSubdirectories = true }))
            {
                TryDelete(file);
            }
        }

        var copied = (isSameGame ? VersionInfo.TryLoad(CopiedFile) : null) ?? new VersionInfo();
        var changed = shipped.ResGroups
            .SelectMany(group => group.Value.AssetBundles.Keys.Select(name => (Group: group.Key, Name: name)))
            .Where(bundle => !IsInPlace(bundle.Group, bundle.Name))
            .ToArray();
        var held = new HashSet<string?>();
        int left = 0;
        for (int i = 0; i < changed.Length; i++)
        {
            yield return (float)i / changed.Length;
            var (group, name) = changed[i];
            manager.LocalVersion.Take(shipped, group, name);
            if (!TryDelete(FilePathTools.GetBundleLoadPath(name)))
            {
                held.Add(shipped.Find(name).HashString);
                left++;
                continue;
            }

            copied.Take(shipped, group, name);
            left += TryCopy(name) ? 0 : 1;
        }

        PassedOver.Value = held;
        if (left > 0)
        {
            Log.Warning($"{left} of the game's bundles can't be copied, and are read from where it is installed.");
        }

        if (changed.Length > 0)
        {
            Note(copied);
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

    /// <summary>Copies a bundle anew that is missing or damaged. One that was fetched counts as new on the server from then on.</summary>
    internal static void Restore(string bundle)
    {
        TryCopy(bundle);
        if (VersionManager.Instance.LocalVersion.Revert(bundle, VersionManager.ReadBuiltIn()))
        {
            Note();
        }
    }

    /// <summary>Copies one bundle; false when there is no room for it, that fails or the game has none of that name.</summary>
    private static bool TryCopy(string bundle)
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

    /// <summary>Whether the game's own bundle is read, and not the one in the download folder.</summary>
    internal static bool IsPassedOver(string bundle) => PassedOver.Value?.Contains(VersionManager.Instance.GetAssetBundleInfo(bundle).HashString) ?? true;

    /// <summary>For bundles that don't fit the game: those that were fetched give way to its own ones.</summary>
    /// <returns>Whether there are such ones.</returns>
    internal static bool TryPassOver(IEnumerable<string> bundles)
    {
        if (PassedOver.Value is not { } passedOver)
        {
            return false;
        }

        var shipped = VersionManager.ReadBuiltIn();
        int known = passedOver.Count;
        passedOver.UnionWith(bundles
            .Select(name => (Fetched: VersionManager.Instance.GetAssetBundleInfo(name).HashString, Own: shipped.Find(name).HashString))
            .Where(static digest => digest.Own != null && digest.Own != digest.Fetched)
            .Select(static digest => digest.Fetched));
        return passedOver.Count > known;
    }

    /// <summary>Whether there is no such file any more. Another program may hold it.</summary>
    private static bool TryDelete(string file)
    {
        try
        {
            if (File.Exists(file))
            {
                // Windows deletes nothing that is marked as read-only.
                File.SetAttributes(file, FileAttributes.Normal);
                File.Delete(file);
            }

            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{file} can't be deleted: {error.Message}");
            return false;
        }
    }

    /// <summary>Where that fails, as on a full disk, the game starts all the same; the next start copies again.</summary>
    private static void Note(VersionInfo? copied = null)
    {
        try
        {
            VersionManager.Instance.SaveVersionFile();
            if (copied != null)
            {
                File.WriteAllText(CopiedFile, copied.ToJson());
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The copied bundles can't be noted: {error.Message}");
        }
    }
}
