using System.Collections;

namespace Velmora.ClientCore.Utilities;

/// <content>Lists and dictionaries, as far as .NET doesn't have the same.</content>
public static partial class Utils
{
    /// <summary>The value of the key; a missing one is made and kept under it.</summary>
    public static TValue GetAndAdd<TKey, TValue>(this Dictionary<TKey, TValue> pairs, TKey key)
        where TKey : notnull
        where TValue : new()
    {
        if (!pairs.TryGetValue(key, out var value))
        {
            pairs.Add(key, value = new TValue());
        }

        return value;
    }

    /// <summary>Writes every pair of the source, over those that are there.</summary>
    public static void AddPairs<TKey, TValue>(this Dictionary<TKey, TValue> pairs, IEnumerable<KeyValuePair<TKey, TValue>> source)
        where TKey : notnull
    {
        foreach (var (key, value) in source)
        {
            pairs[key] = value;
        }
    }

    /// <summary>The elements with commas between them.</summary>
    public static string ArrayToString<T>(T[]? array) => string.Join(',', array ?? []);

    public static T? ArrayFind<T>(T[]? array, Predicate<T> condition) => Array.Find(array ?? [], condition);

    /// <summary>-1 when there is none.</summary>
    public static int ArrayFindIndex<T>(T[]? array, Predicate<T> condition) => Array.FindIndex(array ?? [], condition);

    /// <summary>A new array with one more element.</summary>
    public static T[] ArrayAdd<T>(T[]? array, T item) => [.. array ?? [], item];

    /// <summary>A new list in which two elements have changed places.</summary>
    public static List<T> Swap<T>(this IReadOnlyCollection<T>? items, int from, int to)
    {
        List<T> swapped = [.. items ?? throw new NullReferenceException("Collection is null")];
        (swapped[from], swapped[to]) = (swapped[to], swapped[from]);
        return swapped;
    }

    /// <summary>Every T that the enumerator gives, and those of the enumerators among its elements, each in its place.</summary>
    public static IEnumerable<T> Collect<T>(IEnumerator elements)
    {
        while (elements.MoveNext())
        {
            var found = elements.Current switch { T one => [one], IEnumerator inner => Collect<T>(inner), _ => Enumerable.Empty<T>() };
            foreach (var one in found)
            {
                yield return one;
            }
        }
    }
}
