using Velmora.ClientCore.Config;
using Velmora.Events.Activities;

namespace Velmora.Events.MedalPass;

/// <summary>The server's rules for a pass; what it leaves out stands in the tables.</summary>
public sealed class OnePassConfig
{
    private OnePassConfig(ActivityConfigText text)
    {
        playerMinLevel = text.GetNumber(nameof(playerMinLevel));
        resetCoinCount = text.GetNumber(nameof(resetCoinCount));
        breakThroughList = text.GetRows<TableMakeBreakthrough>(nameof(breakThroughList));
        rewardList = text.GetRows<TableMakeBreakthroughReward>(nameof(rewardList));
    }

    public int playerMinLevel { get; }

    /// <summary>Coins for beginning the ladder anew.</summary>
    public int resetCoinCount { get; }

    /// <summary>Medals for a win, by the number of tries.</summary>
    public List<TableMakeBreakthrough>? breakThroughList { get; }

    /// <summary>The steps of the ladder.</summary>
    public List<TableMakeBreakthroughReward>? rewardList { get; }

    public static OnePassConfig? TryRead(string? text) => ActivityConfigText.TryRead(text, members => new OnePassConfig(members));
}
