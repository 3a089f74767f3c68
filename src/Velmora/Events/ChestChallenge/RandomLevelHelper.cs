using System.Globalization;
using Ostrel.Hosting;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Singletons;
using Velmora.ClientCore.Utilities;
using Velmora.Economy.Rewards;

namespace Velmora.Events.ChestChallenge;

/// <summary>Draws the levels of a chest task, and gifts out of reward groups.</summary>
public sealed class RandomLevelHelper : CommonSingleton<RandomLevelHelper>
{
    public const int LevelCount = 15;

    public int getLevelDiffcult(int level) => Math.Max(TableManager.Instance.GetTableByID<TableLevelInfo>(level)?.difficulty ?? 0, 0);

    /// <summary>A level for each place of the task, of the difficulty that belongs there; none comes twice as long as there are enough.</summary>
    public int[] RandomLevels()
    {
        int levelMax = TableManager.Instance.GetTableByID<TableGame>(0)?.levelMax ?? 0;
        var pools = TableManager.Instance.GetTable<TableLevelInfo>()
            .Where(row => row.id < levelMax)
            .GroupBy(row => row.difficulty, row => row.id)
            .ToDictionary(group => group.Key, group => group.ToList());
        int[] difficulties = ReadNumbers(TableManager.Instance.GetTableByID<TableLevelGroup>(1)?.seq ?? "", ',');
        int[] levels = new int[LevelCount];
        var drawn = new List<int>();
        for (int i = 0; i < levels.Length; i++)
        {
            int difficulty = i < difficulties.Length ? difficulties[i] : 1;
            levels[i] = Draw(pools, difficulty, drawn);
            drawn.Add(levels[i]);
        }

        return levels;
    }

    /// <summary>Draws a gift from each pack of a group, see <see cref="GoodsList.ReadPairs"/>.</summary>
    public string RandomGroup(int type)
    {
        if (TableManager.Instance.GetTableByID<TableRewardGroup>(type) is not { } group)
        {
            Log.Error($"There is no reward group {type}.");
            return "";
        }

        int[] packs = ReadNumbers(group.reward_Pack_Group, ','), rolls = ReadNumbers(group.roll_Times, ',');
        return string.Join('|', packs.Zip(rolls, RandomGood).Where(part => part.Length > 0));
    }

    /// <summary>Draws from one pack: goods id and count, as often as asked.</summary>
    public string RandomGood(int id, int count)
    {
        if (TableManager.Instance.GetTableByID<TableRewardPack>(id) is not { } pack)
        {
            Log.Error($"There is no reward pack {id}.");
            return "";
        }

        string[] goods = pack.goodsType.Split('|'), counts = pack.goodsCount.Split('|');
        int[] steps = ReadNumbers(pack.randomStep, '|'), weights = ReadNumbers(pack.randomWeight, '|');
        if (goods.Length != counts.Length || goods.Length != steps.Length || goods.Length != weights.Length)
        {
            Log.Error($"The lists of reward pack {id} differ in length.");
            return "";
        }

        return string.Join(',', Enumerable.Range(0, count).Select(_ =>
        {
            int drawn = Utils.RandomByWeight(weights);
            int[] range = ReadNumbers(counts[drawn], ',');
            return string.Create(CultureInfo.InvariantCulture, $"{goods[drawn]},{RandomCountByStep(range[0], range[^1], steps[drawn])}");
        }));
    }

    /// <summary>One of start, start + step, … and end.</summary>
    public int RandomCountByStep(int start, int end, int randomSteps)
    {
        int step = Math.Max(randomSteps, 1);
        int choices = end > start ? (end - start + step - 1) / step + 1 : 1;
        return Math.Min(start + Dice.Range(0, choices) * step, Math.Max(start, end));
    }

    /// <summary>A level of that difficulty or the nearest one that has any left; at last one that came before.</summary>
    private static int Draw(Dictionary<int, List<int>> pools, int difficulty, List<int> drawn)
    {
        var pool = pools.Where(pool => pool.Key is >= 1 and <= 3 && pool.Value.Count > 0)
            .OrderBy(pool => Math.Abs(pool.Key - difficulty))
            .Select(pool => pool.Value)
            .FirstOrDefault();
        if (pool == null)
        {
            return drawn.Count > 0 ? drawn[Dice.Range(0, drawn.Count)] : 1;
        }

        int index = Dice.Range(0, pool.Count);
        int level = pool[index];
        pool.RemoveAt(index);
        return level;
    }

    private static int[] ReadNumbers(string text, char separator) => Array.ConvertAll(
        text.Split(separator, StringSplitOptions.RemoveEmptyEntries), part => int.Parse(part, CultureInfo.InvariantCulture));
}
