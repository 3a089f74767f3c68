using System.Text.Json;
using Ostrel.Hosting;

namespace Velmora.ClientCore.Storage;

/// <summary>
/// The base of everything that is saved. What a record stores are its public properties and nothing else. In the
/// saved text they stand in the order of their declaration, with a small first letter: to rename one is to lose it, and
/// to give it another type keeps the player's older releases from reading his game.
/// </summary>
public abstract class StorageBase : IStored
{
    private static readonly PerGame<Dictionary<Type, OrderedDictionary<string, StoredField>>> Known = new(static () => []);

    private UnknownMembers? unknown;
    private bool isBeingRead;

    private OrderedDictionary<string, StoredField> Fields
    {
        get
        {
            var known = Known.Value;
            return known.TryGetValue(GetType(), out var fields) ? fields : known[GetType()] = StoredField.FindAll(GetType());
        }
    }

    /// <summary>Makes all texts empty, all numbers 0 and all flags false, and empties the collections.</summary>
    public void Clear()
    {
        foreach (var (_, field) in Fields)
        {
            field.Clear(this);
        }

        unknown = null;
    }

    void IStored.Write(Utf8JsonWriter writer)
    {
        writer.WriteStartObject();
        foreach (var (name, field) in Fields)
        {
            writer.WritePropertyName(name);
            field.Write(writer, this);
        }

        unknown?.Write(writer);

        writer.WriteEndObject();
    }

    void IStored.Read(ref Utf8JsonReader reader)
    {
        StoredValue.Enter(ref reader, JsonTokenType.StartObject);
        isBeingRead = true;
        while (StoredValue.ReadName(ref reader) is { } name)
        {
            if (Fields.TryGetValue(name, out var field))
            {
                field.Read(ref reader, this);
            }
            else
            {
                (unknown ??= new UnknownMembers()).Read(name, ref reader);
            }
        }

        isBeingRead = false;
    }

    /// <summary>For the setters: changes a value that may wait for the next regular save, a second later at most.</summary>
    protected void Save<T>(ref T field, T value) => Change(ref field, value, isUrgent: false);

    /// <summary>For the setters: changes a value that is to be saved in the next frame.</summary>
    protected void SaveNow<T>(ref T field, T value) => Change(ref field, value, isUrgent: true);

    /// <summary>For the setters: changes what the game notes by itself. The player has done nothing by that.</summary>
    protected void Note<T>(ref T field, T value) => Change(ref field, value, isUrgent: false, isNote: true);

    /// <summary>The same for what is to be saved in the next frame.</summary>
    protected void NoteNow<T>(ref T field, T value) => Change(ref field, value, isUrgent: true, isNote: true);

    private void Change<T>(ref T field, T value, bool isUrgent, bool isNote = false)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
        {
            return;
        }

        field = value;
        if (!isBeingRead)
        {
            StorageManager.Instance.NoteChange(isUrgent, isNote);
        }
    }
}
