/*
 * Binds a property's accessors to delegates once, when StoredField.FindAll creates the instance,
 * and uses them to write, read and clear that property on whichever record is passed in.
 */
using System.Reflection;
using System.Text.Json;

namespace Velmora.ClientCore.Storage;

/// <summary>Reads and sets the property without looking it up each time. One without a setter holds a record or a collection.</summary>
internal sealed class StoredProperty<TRecord, TValue>(PropertyInfo property) : StoredField
    where TRecord : StorageBase
{
    private readonly Func<TRecord, TValue> get = property.GetMethod!.CreateDelegate<Func<TRecord, TValue>>();
    private readonly Action<TRecord, TValue>? set = property.SetMethod?.CreateDelegate<Action<TRecord, TValue>>();

    public override void Write(Utf8JsonWriter writer, StorageBase record) => StoredValue.Write(writer, get((TRecord)record));

    public override void Read(ref Utf8JsonReader reader, StorageBase record)
    {
        // The object behind a property without a setter is filled in place, so the record must
        // have created it beforehand.
        if (set != null)
        {
            set((TRecord)record, StoredValue.Read<TValue>(ref reader));
        }
        else
        {
            ((IStored)get((TRecord)record)!).Read(ref reader);
        }
    }

    public override void Clear(StorageBase record)
    {
        // Strings become empty because their default would be null; an int becomes 0, a bool
        // false.
        if (set != null)
        {
            set((TRecord)record, typeof(TValue) == typeof(string) ? (TValue)(object)"" : default!);
        }
        else
        {
            ((IStored)get((TRecord)record)!).Clear();
        }
    }
}
