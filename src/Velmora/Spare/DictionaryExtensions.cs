namespace Velmora.Spare;

public static class DictionaryExtensions
{
    /// <summary>The last key that holds the value, or the default.</summary>
    public static TKey? FindKeyByValue<TKey, TValue>(this Dictionary<TKey, TValue> map, TValue value)
        where TKey : notnull => map.LastOrDefault(pair => EqualityComparer<TValue>.Default.Equals(pair.Value, value)).Key;

    /// <summary>Removes the last key that holds the value.</summary>
    public static bool RemoveByValue<TKey, TValue>(this Dictionary<TKey, TValue> map, TValue value)
        where TKey : notnull => map.ContainsValue(value) && map.Remove(map.FindKeyByValue(value)!);
}
