using Ostrel.Routines;
using Ostrel.Scenes;

namespace Velmora.Economy.Rewards;

/// <summary>What a window tells line by line, and how that flies to the player's counters.</summary>
/// <param name="container">The column of the lines.</param>
/// <param name="bar">The counters.</param>
public sealed class RewardRows(Scenode container, PublicTitleBar bar)
{
    private readonly List<(Scenode Row, AddGoodData Line)> rows = [];

    /// <summary>Ends with the last line.</summary>
    public IEnumerator<Wait> ShowAward(IEnumerable<AddGoodData> lines, float timeBefore)
    {
        foreach (var line in lines)
        {
            yield return Wait.Seconds(timeBefore);
            rows.Add((RewardRow.Create(line, container), line));
        }
    }

    /// <summary>Ends when everything has been counted.</summary>
    public IEnumerator<Wait> FlyAway(float timeBetween)
    {
        foreach (var (row, line) in rows)
        {
            bar.Receive(row.Find("AwardImage"), line);
            yield return Wait.Seconds(timeBetween);
        }

        yield return Wait.Until(() => bar.IsStill);
    }
}
