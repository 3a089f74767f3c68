using System.Globalization;
using Ostrel.Hosting;
using Velmora.ClientCore.Config;

namespace Velmora.Economy.Shop;

/// <summary>What the shop offers, as its rows and the thanks afterwards show it.</summary>
/// <param name="ItemID">The row in the shop's table.</param>
/// <param name="Price">In dollars.</param>
/// <param name="PackageName">A key.</param>
/// <param name="FlagIndex">0 for none, 1 for the best value, 2 for the most popular, 3 for a sale.</param>
public sealed record ShopPackageInfo(string ProductID, int ItemID, bool IsPackage, decimal Price, string PackageName, int CoinNumber, int FlagIndex)
{
    /// <summary>Besides the coins.</summary>
    public IReadOnlyList<ShopPackageItemInfo> Items { get; init; } = [];

    /// <summary>A price or share as tables write it: "1.99". A comma would make it another number, and is refused.</summary>
    public static bool TryReadNumber(string text, out decimal number) =>
        decimal.TryParse(text, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out number);

    /// <summary>Null, with a line in the log, when the row has no readable price.</summary>
    public static ShopPackageInfo? TryRead(TableShop row)
    {
        if (!TryReadNumber(row.price, out decimal price) || !TryReadNumber(row.discount, out _))
        {
            Log.Error($"Read shop items error!! Row {row.id}");
            return null;
        }

        bool isPackage = row.item_type.Length > 0;
        return new ShopPackageInfo(row.product_id, row.id, isPackage, price, row.bundle_name, row.amount, row.best_deal)
        {
            Items = isPackage ? PurchaseProcess.ParseItemData(row) : [],
        };
    }
}
