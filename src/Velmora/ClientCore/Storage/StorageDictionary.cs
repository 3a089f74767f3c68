using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text.Json;
using Velmora.ClientCore.Utilities;

namespace Velmora.ClientCore.Storage;

/// <summary>A saved dictionary. The indexer only changes what is there; new keys come by <see cref="Add"/>.</summary>
/// <param name="syncForce">Whether changes are to be saved in the next frame.</param>
/// <param name="isNote">Whether the game changes it by itself, and not the player by what he does.</param>
public sealed class StorageDictionary<TKey, TValue>(bool syncForce = false, bool isNote = false) : IReadOnlyDictionary<TKey, TValue>, IStored
    where TKey : IParsable<TKey>
{
    private readonly Dictionary<TKey, TValue> entries = [];

    public bool SyncForce { get; set; } = syncForce;

    public int Count => entries.Count;

    public IEnumerable<TKey> Keys => entries.Keys;

    public IEnumerable<TValue> Values => entries.Values;

    /// <exception cref="KeyNotFoundException">There is no such key, not even when a value is set.</exception>
    public TValue this[TKey key]
    {
        get => entries[key];
        set
        {
            if (!EqualityComparer<TValue>.Default.Equals(entries[key], value))
            {
                entries[key] = value;
                OnStorageChanged();
            }
        }
    }

    public void Add(TKey key, TValue value)
    {
        entries.Add(key, value);
        OnStorageChanged();
    }

    /// <summary>Counts as a change even if there was nothing to remove.</summary>
    public bool Remove(TKey key)
    {
        DebugUtil.LogWarning(StorageWarnings.Deletion);
        OnStorageChanged();
        return entries.Remove(key);
    }

    /// <summary>Counts as a change even if there was nothing to remove.</summary>
    public void Clear()
    {
        DebugUtil.LogWarning(StorageWarnings.Deletion);
        entries.Clear();
        OnStorageChanged();
    }

    public bool ContainsKey(TKey key) => entries.ContainsKey(key);

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value) => entries.TryGetValue(key, out value);

    public Dictionary<TKey, TValue>.Enumerator GetEnumerator() => entries.GetEnumerator();

    IEnumerator<KeyValuePair<TKey, TValue>> IEnumerable<KeyValuePair<TKey, TValue>>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    void IStored.Write(Utf8JsonWriter writer)
    {
        writer.WriteStartObject();
        foreach (var (key, value) in entries)
        {
            writer.WritePropertyName(Convert.ToString(key, CultureInfo.InvariantCulture)!);
            StoredValue.Write(writer, value);
        }

        writer.WriteEndObject();
    }

    void IStored.Read(ref Utf8JsonReader reader)
    {
        StoredValue.Enter(ref reader, JsonTokenType.StartObject);
        while (StoredValue.ReadName(ref reader) is { } name)
        {
            entries[TKey.Parse(name, CultureInfo.InvariantCulture)] = StoredValue.Read<TValue>(ref reader);
        }
    }

    private void OnStorageChanged() => StorageManager.Instance.NoteChange(SyncForce, isNote);
}
