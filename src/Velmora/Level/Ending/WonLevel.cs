using Velmora.Economy.Rewards;
using Velmora.Economy.Wallet;
using Velmora.Events.Levels;
using Velmora.Level.Rules;

namespace Velmora.Level.Ending;

/// <summary>What the player reads of a level that he has won.</summary>
/// <param name="Title">Which one it was.</param>
/// <param name="Rewards">What it has brought; he has it already.</param>
public sealed record WonLevel(string Title, IReadOnlyList<AddGoodData> Rewards)
{
    public static WonLevel From(PlayedLevel level)
    {
        var helper = LevelHelper.Instance;
        AddGoodData[] rewards =
        [
            new(GoodsId.Cash, helper.CacheUserBanknode, helper.cash),
            new(GoodsId.Coin, helper.CacheUserCoin, helper.LevelClearReward),
            new(GoodsId.Medal, MUserInfoManager.Instance.GetGoodsCount(GoodsId.Medal) - level.Medals, level.Medals),
        ];
        return new WonLevel(level.Title, [.. rewards.Where(static line => line.addValue > 0)]);
    }
}
