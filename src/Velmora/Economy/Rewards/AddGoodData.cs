using Velmora.AppShell.Positions;
using Velmora.Economy.Lives;
using Velmora.Economy.Wallet;

namespace Velmora.Economy.Rewards;

/// <summary>Something that the player has been given, for the windows that show it.</summary>
/// <param name="type">The goods id.</param>
/// <param name="beforeValue">How many he had before. Unlimited lives count in seconds.</param>
/// <param name="addValue">How many have come.</param>
public sealed record AddGoodData(int type, int beforeValue, int addValue)
{
    /// <summary>How many of them he can keep: lives are never more than full.</summary>
    public int VisibleAmount => type == GoodsId.Life ? Math.Min(addValue, MLife.LifeMaxCount - beforeValue) : addValue;

    /// <summary>Gives it to the player. His counters show it when a window has shown how it comes.</summary>
    public static AddGoodData GiveAward(int goods, int count, TessalyPos pos)
    {
        var line = Announce(goods, count);
        MUserInfoManager.Instance.AddGoods(goods, count, pos, true);
        return line;
    }

    /// <summary>The line for what the player is about to get.</summary>
    public static AddGoodData Announce(int goods, int count)
    {
        var lives = MLifeManager.Instance;
        int before = goods != GoodsId.InfiniteLife ? MUserInfoManager.Instance.GetGoodsCount(goods)
            : lives.InfiniteLife() ? lives.RemainInfiniteSecond
            : 0;
        return new AddGoodData(goods, before, count);
    }
}
