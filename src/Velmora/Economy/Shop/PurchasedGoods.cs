using Ostrel.Hosting;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Economy.Wallet;
using Velmora.Net.Purchases;

namespace Velmora.Economy.Shop;

/// <summary>Gives the player what he has paid for, whatever the screen is doing.</summary>
public static class PurchasedGoods
{
    private static StorageCommon Saved => StorageManager.Instance.GetStorage<StorageCommon>();

    /// <summary>The first row that sells the product; null when there is none.</summary>
    public static TableShop? TryGetRow(string productId) => TableManager.Instance.GetTable<TableShop>().FirstOrDefault(row => row.product_id == productId);

    /// <summary>Whether the row is the starter pack, which is sold once.</summary>
    public static bool IsStarterPack(int row) => TableManager.Instance.GetTableByID<TableStarterPack>(1)?.PackageID == row;

    /// <summary>What the shop's table doesn't know, or no longer, stays owed until it does.</summary>
    public static void Give(StoreProduct product)
    {
        if (TryGetRow(product.Id) is not { } row)
        {
            Log.Warning($"'{product.Id}' is paid for, but the shop has no such row.");
            Saved.OwedProducts.Add(product.TransactionId, product.Id);
            return;
        }

        Guard(row, () => Add(GoodsId.Coin, row.amount, product.Id));
        if (IsPackage(row))
        {
            foreach (var item in PurchaseProcess.ParseItemData(row).Reverse())
            {
                Guard(row, () => Add(item.ItemID, item.ItemCount, product.Id));
            }
        }

        if (IsStarterPack(row.id))
        {
            StarterPackUtils.State = StarterPackState.Settled;
        }

        Saved.RevenueUSDCents += (ulong)Math.Round(GetPrice(row) * 100);
        Saved.RevenueCount++;
    }

    /// <summary>Gives one of the purchases that are owed and that the table knows by now. The player has done nothing by that.</summary>
    /// <returns>What it was; null when there is none.</returns>
    public static TableShop? TryGiveOwed() => Saved.OwedProducts.Count > 0 ? GiveOwed() : null;

    private static TableShop? GiveOwed()
    {
        var (purchase, product) = Saved.OwedProducts.FirstOrDefault(static owed => TryGetRow(owed.Value) != null);
        if (product == null)
        {
            return null;
        }

        StorageManager.Instance.WithoutPlayer(() => StorageManager.Instance.SaveTogether(() =>
        {
            Saved.OwedProducts.Remove(purchase);
            Give(new StoreProduct(product) { TransactionId = purchase });
        }));
        return TryGetRow(product);
    }

    /// <summary>Tells the analytics of a new purchase.</summary>
    public static void Report(StoreProduct product)
    {
        if (TryGetRow(product.Id) is { } row)
        {
            Guard(row, () => TessalyCommon.Instance.m_BI.IAPSucceedEvent(
                IsPackage(row), product.Id, (float)GetPrice(row), IsPackage(row) ? 1 : row.amount, product));
        }
    }

    private static bool IsPackage(TableShop row) => row.item_type.Length > 0;

    private static decimal GetPrice(TableShop row) => ShopPackageInfo.TryReadNumber(row.price, out decimal dollars) ? dollars : 0;

    private static void Add(int goods, int count, string productId)
    {
        bool isAtHome = PurchaseProcess.IsAtHome;
        var reason = new TessalyPosData
        {
            m_Pos = isAtHome ? TessalyPos.PurchaseCoinInLobby : TessalyPos.PurchaseForCoinsOrItems,
            m_Params = [productId],
        };

        // At home the thanks show how it comes.
        MUserInfoManager.Instance.AddGoods(goods, count, reason, isAtHome);
    }

    /// <summary>A screen that fails to show one thing must not cost the player the others.</summary>
    private static void Guard(TableShop row, Action step)
    {
        try
        {
            step();
        }
        catch (Exception error)
        {
            Log.Error($"While row {row.id} was given out: {error}");
        }
    }
}
