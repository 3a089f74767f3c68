/*
 * Keeps an ordered list within the saved game and tells the StorageManager when it changes.
 * Changing calls go to a private List<T> and, through OnStorageChanged, to NoteChange, which
 * raises the version by which a save or an upload is seen to be due; nothing reaches the disk from
 * here. Reading calls pass straight through. Write and Read, reachable only through IStored, turn
 * the items into a JSON array and back.
 */
using System.Collections;
using System.Text.Json;
using Velmora.ClientCore.Utilities;

namespace Velmora.ClientCore.Storage;

/// <summary>A saved list. Every call that may change it counts as a change, even if it found nothing to do.</summary>
/// <param name="syncForce">Whether changes are to be saved in the next frame.</param>
/// <param name="isNote">Whether the game changes it by itself, and not the player by what he does.</param>
public sealed class StorageList<T>(bool syncForce = false, bool isNote = false) : IReadOnlyList<T>, IStored
{
    private readonly List<T> items = [];

    public bool SyncForce { get; set; } = syncForce;

    public int Count => items.Count;

    public T this[int index]
    {
        get => items[index];
        set
        {
            // An equal value is dropped without a report: writing 5 over 5 leaves the version
            // alone. An index out of range throws here, before anything is noted.
            if (!EqualityComparer<T>.Default.Equals(items[index], value))
            {
                items[index] = value;
                OnStorageChanged();
            }
        }
    }

    public void Add(T item)
    {
        items.Add(item);
        OnStorageChanged();
    }

    public void AddRange(IEnumerable<T> added)
    {
        items.AddRange(added);
        OnStorageChanged();
    }

    public void Insert(int index, T item)
    {
        items.Insert(index, item);
        OnStorageChanged();
    }

    public void InsertRange(int index, IEnumerable<T> added)
    {
        items.InsertRange(index, added);
        OnStorageChanged();
    }

    public void Clear()
    {
        DebugUtil.LogWarning(StorageWarnings.Deletion);
        items.Clear();
        OnStorageChanged();
    }

    public void RemoveAt(int index)
    {
        DebugUtil.LogWarning(StorageWarnings.Deletion);
        items.RemoveAt(index);
        OnStorageChanged();
    }

    public void RemoveRange(int index, int count)
    {
        DebugUtil.LogWarning(StorageWarnings.Deletion);
        items.RemoveRange(index, count);
        OnStorageChanged();
    }

    public bool Remove(T item)
    {
        DebugUtil.LogWarning(StorageWarnings.Deletion);
        // Noted before the search, so a missing item raises the version, too. The order does no
        // harm, since NoteChange only sets a number and flags and doesn't save.
        OnStorageChanged();
        return items.Remove(item);
    }

    public int RemoveAll(Predicate<T> match)
    {
        DebugUtil.LogWarning(StorageWarnings.Deletion);
        OnStorageChanged();
        return items.RemoveAll(match);
    }

    public void Reverse()
    {
        DebugUtil.LogWarning(StorageWarnings.Structure);
        items.Reverse();
        OnStorageChanged();
    }

    public void Sort(Comparison<T> comparison)
    {
        DebugUtil.LogWarning(StorageWarnings.Structure);
        items.Sort(comparison);
        OnStorageChanged();
    }

    public bool Contains(T item) => items.Contains(item);

    public int IndexOf(T item) => items.IndexOf(item);

    /// <summary>
    /// Without a match this gives default(T), so in a list of int a 0 may mean "found 0" or "found
    /// nothing".
    /// </summary>
    public T? Find(Predicate<T> match) => items.Find(match);

    public List<TOutput> ConvertAll<TOutput>(Converter<T, TOutput> converter) => items.ConvertAll(converter);

    public List<T>.Enumerator GetEnumerator() => items.GetEnumerator();

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    void IStored.Write(Utf8JsonWriter writer)
    {
        writer.WriteStartArray();
        foreach (var item in items)
        {
            StoredValue.Write(writer, item);
        }

        writer.WriteEndArray();
    }

    /// <summary>
    /// Adds behind the items already there, so the list must be empty beforehand, and reports no
    /// change, because loading is none.
    /// </summary>
    void IStored.Read(ref Utf8JsonReader reader)
    {
        StoredValue.Enter(ref reader, JsonTokenType.StartArray);
        while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
        {
            // Nulls are left out and later items move up: [4,null,7] becomes 4, 7, with 7 at index
            // 1.
            if (reader.TokenType != JsonTokenType.Null)
            {
                items.Add(StoredValue.Read<T>(ref reader));
            }
        }
    }

    /// <summary>
    /// SyncForce is read anew at each change, while isNote stays as constructed. Changes inside an
    /// item don't come through here.
    /// </summary>
    private void OnStorageChanged() => StorageManager.Instance.NoteChange(SyncForce, isNote);
}
