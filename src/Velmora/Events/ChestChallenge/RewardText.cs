using Velmora.ClientCore.Utilities;

namespace Velmora.Events.ChestChallenge;

/// <summary>Gifts as a text: "3,150|101,2" is 150 cash and two bombs.</summary>
public static class RewardText
{
    /// <summary>The goods ids and counts; of a part with several draws only the first one counts. What is no number is 0.</summary>
    public static IEnumerable<(int Goods, int Count)> Read(string text)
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
}
