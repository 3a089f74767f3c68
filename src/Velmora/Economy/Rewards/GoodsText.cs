using System.Globalization;
using Velmora.ClientCore.Utilities;
using Velmora.Economy.Wallet;

namespace Velmora.Economy.Rewards;

/// <summary>How many goods there are, as a player reads it below their picture.</summary>
public static class GoodsText
{
    public static string GetAmount(int goods, int count) => goods switch
    {
        GoodsId.InfiniteLife => CommonUtil.TimeFormatForInfiniteLife(count),
        GoodsId.Coin or GoodsId.Cash or GoodsId.Life => count.ToString("N0", CultureInfo.CurrentCulture),
        _ => string.Create(CultureInfo.CurrentCulture, $"x{count:N0}"),
    };
}
