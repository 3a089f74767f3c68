using Ostrel.Hosting;
using Velmora.ClientCore.Chance;

namespace Velmora.ClientCore.Utilities;

/// <content>Random picks and shuffles. They draw from the game's dice unless they are handed a generator.</content>
public static partial class Utils
{
    /// <summary>Any element, each as likely as the others; the default value when there is none.</summary>
    public static T? GetRandom<T>(this IReadOnlyList<T>? items) => items is { Count: > 0 } ? items[Dice.Range(0, items.Count)] : default;

    public static T? GetRandom<T>(this IEnumerable<T>? items) => GetRandom((IReadOnlyList<T>?)items?.ToArray());

    public static T? GetRandom<T>(this IEnumerable<T>? items, URandom random, string? key = null) =>
        items?.ToArray() is { Length: > 0 } all ? all[random.Range(0, all.Length - 1, key)] : default;

    /// <summary>So many different elements, in their old order.</summary>
    public static List<T> GetRandom<T>(this IEnumerable<T>? items, int count)
    {
        var picks = new List<T>();
        var all = count > 0 && items != null ? items as IReadOnlyList<T> ?? [.. items] : [];
        for (int i = 0; i < all.Count && picks.Count < count; i++)
        {
            // As likely as its share of what is still to be picked among those still to come.
            if (Dice.Range(0, all.Count - i) < count - picks.Count)
            {
                picks.Add(all[i]);
            }
        }

        return picks;
    }

    /// <summary>A new list in random order, in which no element keeps its place.</summary>
    public static List<T>? Unsort<T>(this IReadOnlyCollection<T>? items, URandom? random = null)
    {
        if (items == null)
        {
            return null;
        }

        List<T> order = [.. items];
        for (int k = order.Count - 1; k > 0; k--)
        {
            int partner = random == null ? Dice.Range(0, k) : random.Range(0, k - 1);
            (order[k], order[partner]) = (order[partner], order[k]);
        }

        return order;
    }

    public static Dictionary<TKey, TValue>? Unsort<TKey, TValue>(this Dictionary<TKey, TValue>? pairs, URandom? random = null)
        where TKey : notnull =>
        Unsort<KeyValuePair<TKey, TValue>>(pairs, random) is { } order ? new(order) : null;
}
