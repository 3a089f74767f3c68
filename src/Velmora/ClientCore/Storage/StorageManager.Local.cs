using System.Globalization;
using System.Text.Json;
using Ostrel.Hosting;
using Ostrel.Preferences;
using Ostrel.Timing;
using Velmora.ClientCore.Storage.Records;
using Velmora.ClientCore.Utilities;

namespace Velmora.ClientCore.Storage;

/// <content>The save on the player's disk.</content>
public sealed partial class StorageManager
{
    private const string GameKey = "StorageData";
    private const string LocalVersionKey = "StorageVersion";
    private const string RemoteVersionAckKey = "RemoteStorageVersion";
    private const string RemoteVersionLocalKey = "RemoteVersionLocal";

    // Older saves, in case the last one can't be read: one of the last minute, and the one that the game has started from.
    private const string RecentKey = "StorageData.recent";
    private const string StartKey = "StorageData.start";
    private const double RecentInterval = 60;

    private ulong lastSavedLocalVersion;
    private double nextRecentCopy;
    private bool isChanging;

    private bool HasUnsavedChanges => Inited && LocalVersion != lastSavedLocalVersion;

    /// <summary>Changes the saved game and returns when that is on the disk: whenever the game is killed, all of it has happened or nothing.</summary>
    public void SaveTogether(Action change)
    {
        if (isChanging)
        {
            change();
            return;
        }

        isChanging = true;
        try
        {
            change();
        }
        finally
        {
            isChanging = false;
            SaveToLocal();
            PreferenceStore.Save();
        }
    }

    /// <summary>Saves at once. The disk follows in the background; who has to be sure calls <see cref="PreferenceStore.Save"/> after it.</summary>
    public void SaveToLocal()
    {
        if (isChanging || !Inited)
        {
            return;
        }

        ulong version = LocalVersion;
        CountPlay();
        LocalVersion = version;

        // The version goes first: if the game is killed in between, it is too high, which only costs an upload.
        WriteVersion(LocalVersionKey, version);
        string json = ToJson();
        Utils.SaveToLocal(GameKey, json);
        if (Clock.RealNow >= nextRecentCopy)
        {
            nextRecentCopy = Clock.RealNow + RecentInterval;
            Utils.SaveToLocal(RecentKey, json);
        }

        lastSavedLocalVersion = version;
        SyncForce = false;
        localTickTime = 0;
        DebugUtil.Log(" save local version : " + version);
    }

    private static void WriteVersion(string key, ulong version) => Utils.SaveToLocal(key, version.ToString(CultureInfo.InvariantCulture));

    private static ulong ReadVersion(string key) =>
        ulong.TryParse(Utils.ReadFromLocal(key, ""), NumberStyles.None, CultureInfo.InvariantCulture, out ulong version) ? version : 0;

    private void ReadFromLocal()
    {
        string? source = Array.Find([GameKey, RecentKey, StartKey], TryRead);

        // An older save must not pass for what the server has confirmed. Without versions the next login shows the server's copy.
        bool isLast = source == GameKey;
        RemoteVersionAck = isLast ? ReadVersion(RemoteVersionAckKey) : 0;
        RemoteVersionLocal = isLast ? ReadVersion(RemoteVersionLocalKey) : 0;
        lastSavedLocalVersion = source == null ? 0 : ReadVersion(LocalVersionKey);
        LocalVersion = Math.Max(lastSavedLocalVersion, RemoteVersionAck);
        DebugUtil.Log(source == null ? "No local storage data can read! " : " read local version : " + LocalVersion);
        if (isLast)
        {
            PreferenceStore.Set(StartKey, PreferenceStore.GetText(GameKey));
        }
        else
        {
            // What is played from here on must not pass for what was played after that save.
            PreferenceStore.Delete(MachineKey);
            SyncForce = true;
        }
    }

    private bool TryRead(string key)
    {
        if (!PreferenceStore.Has(key))
        {
            return false;
        }

        try
        {
            FromJson(Utils.ReadFromLocal(key, ""), isReplacing: false);
            return true;
        }
        catch (JsonException error)
        {
            Log.Error($"'{key}' holds no saved game: {error.Message}");
            PreferenceStore.Set(key + ".damaged", PreferenceStore.GetText(key));
            return false;
        }
    }

    /// <exception cref="JsonException">The text is no saved game; then nothing has changed.</exception>
    private void FromJson(string json, bool isReplacing)
    {
        SavedText.Read(json, [.. storageMap.Keys.Select(type => (StorageBase)Activator.CreateInstance(type)!)]);
        if (isReplacing)
        {
            Clear();
        }

        SavedText.Read(json, storageMap.Values, unknownRoots);

        // Older versions of the game didn't count.
        hasPlayed = GetStorage<StorageCommon>().PlayedAt == 0 && GetStorage<StorageDeco>().NotFirstPlay;
    }
}
