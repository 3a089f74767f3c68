namespace Velmora.ClientCore.Collections;

public static class IEnumerableExtensions
{
    /// <summary>The elements as a text for the log, a line for each.</summary>
    public static string ToStringEx<T>(this IEnumerable<T>? collection, string name, Func<T, string>? toString = null) =>
        $"{name} = {{\n{string.Concat((collection ?? []).Select(one => $"\t{toString?.Invoke(one) ?? one?.ToString()},\n"))}}}";
}
