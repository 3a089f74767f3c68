using Ostrel.Preferences;
using Ostrel.Scenes;
using Ostrel.Timing;
using Velmora.ClientCore.Singletons;

namespace Velmora.ClientCore.Storage;

/// <summary>
/// Holds the saved game and keeps it safe. Whoever changes a record need not save anything: that happens within a
/// second, or in the next frame for what matters most. The server gets a copy every ten seconds, when the player leaves, and when he has paid.
/// </summary>
public sealed partial class StorageManager : Manager<StorageManager>, IEveryFrame, IAwayNotice, ILastWork
{
    private const float LocalInterval = 1;
    private const float RemoteInterval = 10;
    private const float LongestRefreshInterval = 64;

    private readonly OrderedDictionary<Type, StorageBase> storageMap = [];
    private readonly UnknownMembers unknownRoots = new();

    private float localTickTime;
    private float remoteTickTime;
    private float refreshTick;
    private float refreshInterval = 1;

    public bool Inited { get; private set; }

    /// <summary>Grows with every change of a stored value.</summary>
    public ulong LocalVersion { get; set; }

    /// <summary>Asks for a save in the next frame.</summary>
    public bool SyncForce { get; set; }

    /// <summary>Takes the root records, one of each class, and fills them from the last save. Only the first call counts.</summary>
    public void Init(IEnumerable<StorageBase> roots)
    {
        if (Inited)
        {
            return;
        }

        foreach (var root in roots)
        {
            storageMap[root.GetType()] = root;
        }

        Inited = true;
        ReadFromLocal();
    }

    /// <summary>Saves and uploads nothing from now on: what is here may not be the player's game.</summary>
    public void Abandon() => Inited = false;

    public T GetStorage<T>()
        where T : StorageBase =>
        TryGetStorage<T>() ?? throw new KeyNotFoundException($"There is no root record {typeof(T).Name}, or not yet.");

    /// <summary>The root record, or null before the start has brought them.</summary>
    public T? TryGetStorage<T>()
        where T : StorageBase => (T?)storageMap.GetValueOrDefault(typeof(T));

    /// <summary>Empties all records.</summary>
    public void Clear()
    {
        foreach (var root in storageMap.Values)
        {
            root.Clear();
        }

        unknownRoots.Clear();
    }

    public string ToJson() => SavedText.Write(storageMap.Values, unknownRoots);

    /// <summary>Calls back once in the life of a saved game.</summary>
    public bool RunOnce(Action callback)
    {
        if (PreferenceStore.Has("RunOnce"))
        {
            return false;
        }

        callback();
        PreferenceStore.Set("RunOnce", "True");
        return true;
    }

    public void EveryFrame()
    {
        if (!Inited)
        {
            return;
        }

        // A pause stops game time, but must not hold back a save.
        localTickTime += Clock.RealStep;
        if (SyncForce || (localTickTime > LocalInterval && HasUnsavedChanges))
        {
            SaveToLocal();
        }

        remoteTickTime += Clock.RealStep;
        if (isUploadUrgent || remoteTickTime > RemoteInterval)
        {
            TryUpload();
        }

        refreshTick += Clock.Step;
        if (refreshTick > refreshInterval)
        {
            refreshTick = 0;
            refreshInterval = Math.Min(refreshInterval * 2, LongestRefreshInterval);
            UpdateStorageCommon();
        }
    }

    /// <summary>Also called when the window is being closed.</summary>
    public void OnAway(bool isAway)
    {
        if (isAway && HasUnsavedChanges)
        {
            SaveToLocal();
        }

        if (isAway)
        {
            UploadSoon();
        }
    }
}
