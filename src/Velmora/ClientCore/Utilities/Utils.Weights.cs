using Ostrel.Hosting;

namespace Velmora.ClientCore.Utilities;

/// <content>Choices by chance.</content>
public static partial class Utils
{
    /// <summary>The place of a weight, chosen as often as its share of the sum; 0 when all are 0.</summary>
    public static int RandomByWeight(IReadOnlyList<int> weights)
    {
        int drawn = Dice.Range(0, weights.Sum());
        for (int i = 0; i < weights.Count; i++)
        {
            drawn -= weights[i];
            if (drawn < 0)
            {
                return i;
            }
        }

        return 0;
    }

    /// <summary>The same for ids with their weights; the last id when all weights are 0.</summary>
    public static int RandomByWeight(IReadOnlyDictionary<int, int> weights)
    {
        int drawn = Dice.Range(0, weights.Values.Sum());
        int last = 0;
        foreach (var (id, weight) in weights)
        {
            last = id;
            drawn -= weight;
            if (drawn < 0)
            {
                break;
            }
        }

        return last;
    }

    /// <summary>All whole numbers from begin to end, both included, in random order.</summary>
    public static List<int> GetRandomList(int begin, int end)
    {
        int[] numbers = [.. Enumerable.Range(begin, end - begin + 1)];
        Dice.Fork().Shuffle(numbers);
        return [.. numbers];
    }
}
