using System.Text.Json;

namespace Velmora.ClientCore.Storage;

/// <summary>A value of a record.</summary>
internal abstract class StoredField
{
    /// <summary>All of a record class, in the order of their declaration, by their names in the text.</summary>
    public static OrderedDictionary<string, StoredField> FindAll(Type record)
    {
        var found = new OrderedDictionary<string, StoredField>();
        foreach (var property in record.GetProperties().OrderBy(property => property.MetadataToken))
        {
            var type = typeof(StoredProperty<,>).MakeGenericType(record, property.PropertyType);
            found.Add(char.ToLowerInvariant(property.Name[0]) + property.Name[1..], (StoredField)Activator.CreateInstance(type, property)!);
        }

        return found;
    }

    public abstract void Write(Utf8JsonWriter writer, StorageBase record);

    public abstract void Read(ref Utf8JsonReader reader, StorageBase record);

    public abstract void Clear(StorageBase record);
}
