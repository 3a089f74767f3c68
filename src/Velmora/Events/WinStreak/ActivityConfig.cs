using Velmora.ClientCore.Config;
using Velmora.Economy.Rewards;
using Velmora.Events.Activities;

namespace Velmora.Events.WinStreak;

/// <summary>The server's rules for a streak; what it leaves out stands in the table.</summary>
public sealed class ActivityConfig
{
    private ActivityConfig(ActivityConfigText text)
    {
        playerMinLevel = text.GetNumber(nameof(playerMinLevel));
        rewardList = text.GetRows<TableWinStreak>(nameof(rewardList));

        // A row that can't be read has to show now, not when a level begins.
        rewardList?.ForEach(static row => ReadBoosters(row));
    }

    public int playerMinLevel { get; }

    /// <summary>The boosters for one, two and three wins in a row.</summary>
    public List<TableWinStreak>? rewardList { get; }

    public static ActivityConfig? TryRead(string? text) => ActivityConfigText.TryRead(text, members => new ActivityConfig(members));

    /// <summary>The boosters of a row and how many there are of each; a single count belongs to the first one.</summary>
    /// <exception cref="FormatException">Something else than counts and goods ids stands there.</exception>
    public static IReadOnlyList<(int Goods, int Count)> ReadBoosters(TableWinStreak row) => GoodsList.Read(row.rewardType, row.rewardCount, '|') is { IsReadable: true } list
        ? list.Items
        : throw new FormatException($"A streak can't bring '{row.rewardCount}' of '{row.rewardType}'.");
}
