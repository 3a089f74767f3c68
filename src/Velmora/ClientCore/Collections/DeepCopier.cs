/*
 * Copies an object graph by reflection: Copy hands back immutable leaves and sends the rest to the
 * array, dictionary or field-by-field path, each of which calls Copy again for what it holds. The
 * map of finished copies lasts as long as the instance, so a second Copy of the same object
 * returns the first copy.
 */
using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Velmora.ClientCore.Collections;

/// <summary>Copies records with all that they hold. What is held twice is copied once.</summary>
internal sealed class DeepCopier
{
    /// <summary>
    /// Keyed by reference, so equal but separate objects stay separate in the copy.
    /// </summary>
    private readonly Dictionary<object, object> copies = new(ReferenceEqualityComparer.Instance);
    private readonly Dictionary<Type, FieldInfo[]> fields = [];

    public object? Copy(object? source)
    {
        if (source is null or string or Type or Delegate || source.GetType() is { IsPrimitive: true } or { IsEnum: true })
        {
            return source;
        }

        return copies.TryGetValue(source, out object? known) ? known : source switch
        {
            Array array => CopyArray(array),
            IDictionary pairs => CopyPairs(pairs),
            _ => CopyRecord(source),
        };
    }

    private static FieldInfo[] FieldsOf(Type type)
    {
        // Private fields of a base class aren't returned for a derived type, hence the walk up the
        // parents; DeclaredOnly keeps inherited fields from coming twice.
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        return type.BaseType is { } parent ? [.. FieldsOf(parent), .. type.GetFields(own)] : type.GetFields(own);
    }

    private Array CopyArray(Array array)
    {
        var copy = (Array)array.Clone();
        // Entered before the elements are copied, so that a cycle back to this array finds it
        // instead of recursing without end.
        copies[array] = copy;
        // For primitives, enums and strings the clone is already complete.
        if (array.GetType().GetElementType() is { IsPrimitive: false, IsEnum: false } element && element != typeof(string))
        {
            for (int i = 0; i < array.Length; i++)
            {
                copy.SetValue(Copy(array.GetValue(i)), i);
            }
        }

        return copy;
    }

    // Entries lie where the hash of their key puts them, and a copied key may have another one.
    private IDictionary CopyPairs(IDictionary pairs)
    {
        var copy = (IDictionary)Activator.CreateInstance(pairs.GetType())!;
        copies[pairs] = copy;
        foreach (DictionaryEntry pair in pairs)
        {
            copy.Add(Copy(pair.Key)!, Copy(pair.Value));
        }

        return copy;
    }

    private object CopyRecord(object source)
    {
        var type = source.GetType();
        // No constructor runs; every instance field is set below.
        object copy = RuntimeHelpers.GetUninitializedObject(type);
        copies[source] = copy;
        foreach (var field in fields.TryGetValue(type, out var known) ? known : fields[type] = FieldsOf(type))
        {
            field.SetValue(copy, Copy(field.GetValue(source)));
        }

        return copy;
    }
}
