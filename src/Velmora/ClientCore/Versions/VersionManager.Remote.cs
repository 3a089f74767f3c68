using Ostrel.Hosting;
using Ostrel.Routines;
using Ostrel.Timing;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Files;
using Velmora.ClientCore.Settings;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.ClientCore.Utilities;

namespace Velmora.ClientCore.Versions;

/// <content>What the content server offers, and what of it is new here.</content>
public sealed partial class VersionManager
{
    private const float downloadRemoteVersionCD = 86400;
    private const float OfflineAtLeast = 10;

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    private VersionInfo? remoteVersionFile;
    private double lastDownloadRemoteVersionTime = -1;

    /// <summary>The game goes on with what it has. That ends by itself when the network is back.</summary>
    public bool OfflineMode { get; private set; }

    public bool ProtectMode { get; private set; }

    public static string RemoteVersionFileName => $"Version.{AssetConfigController.VersionCode}.txt";

    /// <summary>Whether the settings name a content server. Without one the game has all that there is.</summary>
    private static bool HasContentServer => !string.IsNullOrEmpty(ConfigurationController.Instance.ResServerURL);

    /// <summary>What the content server has; null until it has told.</summary>
    public VersionInfo? GetRemoteVersion() => remoteVersionFile;

    /// <summary>The server's folder for the bundles of this version.</summary>
    public string GetResRootVersion() => remoteVersionFile?.Version ?? "";

    /// <summary>For the player's eyes.</summary>
    public string GetResDesplayVersion() => (remoteVersionFile?.Version ?? "v0.0.0").Replace('_', '.');

    /// <summary>
    /// Learns what the server has, once a day at most. Where nobody answers at all the game goes on offline, and that is no failure.
    /// </summary>
    /// <param name="onComplete">Hears whether it worked.</param>
    public void LoadVersionFile(Action<bool> onComplete) => StartRoutine(LoadRemoteVersionFile(onComplete));

    /// <summary>The bundles to be fetched, with the digests of their files.</summary>
    /// <param name="groupName">The group. If it is always brought up to date as a whole, that is all that changed in it.</param>
    /// <param name="assetbundleName">The one that is wanted of another group.</param>
    public Dictionary<string, string> GetUpdateFilesDict(string groupName, string? assetbundleName = null)
    {
        if (OfflineMode || !HasContentServer)
        {
            return [];
        }

        if (remoteVersionFile?.ResGroups.GetValueOrDefault(groupName) is not { } remote)
        {
            DebugUtil.Log("Nothing is known of " + groupName);
            return [];
        }

        var local = LocalVersion.ResGroups.GetValueOrDefault(groupName);
        bool isWhole = (local ?? remote).UpdateWholeGroup;
        return remote.AssetBundles
            .Where(bundle => (isWhole || bundle.Key == assetbundleName) && GetHash(bundle.Value) != GetHash(LocalVersion.Find(groupName, bundle.Key)))
            .ToDictionary(static bundle => bundle.Key, static bundle => GetHash(bundle.Value));
    }

    /// <summary>Only the names of these bundles.</summary>
    public List<string> GetUpdateFiles(string groupName, string? assetbundleName = null) => [.. GetUpdateFilesDict(groupName, assetbundleName).Keys];

    /// <summary>Notes that a group that is always brought up to date as a whole, or one bundle of another, lies here as the server has it.</summary>
    public void RefreshRemoteToLocal(string groupName, string? assetbundleName = null)
    {
        if (LocalVersion.ResGroups.GetValueOrDefault(groupName) is not { } local || remoteVersionFile?.ResGroups.GetValueOrDefault(groupName) is not { } remote)
        {
            return;
        }

        if (local.UpdateWholeGroup)
        {
            local.Refresh(remote.AssetBundles);
            SaveVersionFile();
        }
        else if (assetbundleName != null && remote.AssetBundles.ContainsKey(assetbundleName))
        {
            RefreshRemoteToLocal([assetbundleName]);
        }
    }

    /// <summary>Notes that bundles lie here as the server has them.</summary>
    public void RefreshRemoteToLocal(IReadOnlyCollection<string> files)
    {
        foreach (var (key, group) in remoteVersionFile?.ResGroups ?? [])
        {
            foreach (string name in group.AssetBundles.Keys.Where(files.Contains))
            {
                LocalVersion.Take(remoteVersionFile!, key, name);
            }
        }

        SaveVersionFile();
    }

    public void StartOfflineMode()
    {
        if (!OfflineMode)
        {
            OfflineMode = true;
            StartRoutine(ShouldQuiteOffline());
        }
    }

    /// <summary>For players who are not to get anything new meanwhile: the game stays with the content that it came with.</summary>
    public void StartProtect()
    {
        ProtectMode = true;
        (LocalVersion, remoteVersionFile) = (ReadBuiltIn(), ReadBuiltIn());
        SaveVersionFile();
    }

    /// <summary>Has the servers asked again, also after a time offline.</summary>
    public void EndProtect()
    {
        ProtectMode = OfflineMode = false;
        lastCheckAppVersionTime = lastDownloadRemoteVersionTime = -1;
    }

    private static string GetHash(AssetBundleInfo? info) => info?.HashString?.Trim() ?? "";

    private IEnumerator<Wait> LoadRemoteVersionFile(Action<bool> onComplete)
    {
        if (!HasContentServer)
        {
            remoteVersionFile = ReadBuiltIn();
        }

        bool isFresh = remoteVersionFile != null && lastDownloadRemoteVersionTime >= 0
            && Clock.Now - lastDownloadRemoteVersionTime < downloadRemoteVersionCD;
        if (!HasContentServer || OfflineMode || ProtectMode || isFresh)
        {
            onComplete(true);
            yield break;
        }

        string address = $"{FilePathTools.AssetBundleDownloadPath}/{RemoteVersionFileName}";
        var reading = ContentLine.ReadText(address, Patience);
        yield return Wait.Until(() => reading.IsCompleted);
        var (text, fault, isThere) = reading.Result;
        var remote = text == null ? null : VersionInfo.TryParse(text);
        if (remote == null)
        {
            Log.Warning($"{address} can't be had: {fault}");
            if (!isThere)
            {
                StartOfflineMode();
            }

            onComplete(!isThere);
            yield break;
        }

        remoteVersionFile = remote;
        lastDownloadRemoteVersionTime = Clock.Now;
        StorageManager.Instance.TryGetStorage<StorageCommon>()?.ResVersion = remote.Version ?? "";
        onComplete(true);
    }

    private IEnumerator<Wait> ShouldQuiteOffline()
    {
        yield return Wait.Seconds(OfflineAtLeast);
        while (!SdkContext.Current.Server.HasNetwork)
        {
            yield return Wait.Seconds(1);
        }

        OfflineMode = false;
    }
}
