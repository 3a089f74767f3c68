using System.Globalization;
using Velmora.ClientCore.Utilities;

namespace Velmora.Economy.Rewards;

/// <summary>Goods and how many of each, as tables, servers and saved games write them: in two lists, or in pairs.</summary>
/// <param name="Items">What belongs together by its place; what can't be read is left out.</param>
/// <param name="IsEven">Whether there are as many counts as goods.</param>
/// <param name="IsReadable">Whether nothing else than numbers stands there.</param>
public sealed record GoodsList(IReadOnlyList<(int Goods, int Count)> Items, bool IsEven, bool IsReadable)
{
    /// <summary>Reads two lists, such as "3|101" and "150|2" for 150 cash and two bombs.</summary>
    public static GoodsList Read(string goods, string counts, char separator)
    {
        int?[] ids = ReadNumbers(goods, separator), amounts = ReadNumbers(counts, separator);
        var items = new List<(int, int)>();
        foreach (var pair in ids.Zip(amounts))
        {
            if (pair is (int id, int amount))
            {
                items.Add((id, amount));
            }
        }

        return new GoodsList(items, ids.Length == amounts.Length, !ids.Contains(null) && !amounts.Contains(null));
    }

    /// <summary>Reads pairs, such as "3,150|101,2". Of one with several draws only the first counts. What is no number is 0.</summary>
    public static IEnumerable<(int Goods, int Count)> ReadPairs(string text)
    {
        foreach (string part in text.Split('|', StringSplitOptions.RemoveEmptyEntries))
        {
            string[] numbers = part.Split(',');
            if (numbers.Length > 1)
            {
                yield return (Utils.StrToInt(numbers[0]), Utils.StrToInt(numbers[1]));
            }
        }
    }

    private static int?[] ReadNumbers(string text, char separator) => Array.ConvertAll(
        text.Split(separator, StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries),
        static part => int.TryParse(part, NumberStyles.None, CultureInfo.InvariantCulture, out int number) ? number : (int?)null);
}
