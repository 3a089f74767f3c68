using System.Globalization;

namespace Velmora.Events.ChestChallenge;

/// <summary>Gifts as a text: "3,150|101,2" is 150 cash and two bombs.</summary>
public static class RewardText
{
    /// <summary>The goods ids and counts; of a part with several draws only the first one counts.</summary>
    public static IEnumerable<(int Goods, int Count)> Read(string text)
    {
        foreach (string part in text.Split('|', StringSplitOptions.RemoveEmptyEntries))
        {
            string[] numbers = part.Split(',');
            if (numbers.Length > 1)
            {
                yield return (int.Parse(numbers[0], CultureInfo.InvariantCulture), int.Parse(numbers[1], CultureInfo.InvariantCulture));
            }
        }
    }
}
