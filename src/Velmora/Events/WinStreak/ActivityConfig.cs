using Velmora.ClientCore.Config;
using Velmora.Events.Activities;

namespace Velmora.Events.WinStreak;

/// <summary>The server's rules for a streak; what it leaves out stands in the table.</summary>
public sealed class ActivityConfig
{
    private ActivityConfig(ActivityConfigText text)
    {
        playerMinLevel = text.GetNumber(nameof(playerMinLevel));
        rewardList = text.GetRows<TableWinStreak>(nameof(rewardList));
    }

    public int playerMinLevel { get; }

    /// <summary>The boosters for one, two and three wins in a row.</summary>
    public List<TableWinStreak>? rewardList { get; }

    public static ActivityConfig? TryRead(string? text) => ActivityConfigText.TryRead(text, members => new ActivityConfig(members));
}
