using System.Globalization;
using Velmora.ClientCore.Config;
using Velmora.Economy.Wallet;
using Velmora.Events.ChestChallenge;

namespace Velmora.Events.Levels;

/// <summary>The levels in their order. Whoever has won the last one plays that again.</summary>
internal static class MainRoad
{
    public static PlayedLevel GetNextLevel()
    {
        int last = StoreManager.Instance.getLastGameConfig()?.levelMax ?? int.MaxValue;
        int reached = MUserInfoManager.Instance.GetLevel();
        int number = Math.Min(reached, last);
        return new PlayedLevel
        {
            Number = number,
            Title = number.ToString(CultureInfo.CurrentCulture),
            Cash = TableManager.Instance.GetTableByID<TableGame>(0)?.win_reward_cash ?? 0,

            // The report names the difficulty of what the player faces next.
            Difficulty = reached < last - 1 ? RandomLevelHelper.Instance.getLevelDiffcult(reached + 1) : 0,
            Advance = () => MUserInfoManager.Instance.AddLevel(reached <= last ? 1 : 0),
        };
    }
}
