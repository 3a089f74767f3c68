using System.Globalization;
using Velmora.ClientCore.Utilities;
using Velmora.Economy.Wallet;

namespace Velmora.Economy.Rewards;

/// <summary>How many goods there are, as a player reads it beside their picture. Unlimited lives count by the time that they last.</summary>
public static class GoodsText
{
    public static string GetAmount(int goods, int count) =>
        goods == GoodsId.InfiniteLife ? CommonUtil.TimeFormatForInfiniteLife(count) : count.ToString(CultureInfo.CurrentCulture);

    /// <summary>The same where single pieces lie beside sums: of them it says "x3".</summary>
    public static string GetCount(int goods, int count) =>
        (goods is GoodsId.Coin or GoodsId.Cash or GoodsId.Life or GoodsId.InfiniteLife ? "" : "x") + GetAmount(goods, count);
}
