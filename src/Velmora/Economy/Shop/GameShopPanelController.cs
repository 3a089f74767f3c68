/*
 * Fills the shop window from the shop's table. GetItems reads the rows into one list; Initialize
 * makes a node for each entry, in one of two containers, and hands it the entry through
 * SetItemData. ShopShelves then lays both containers out.
 */
using Ostrel.Scenes;
using Ostrel.Templates;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Resources;

namespace Velmora.Economy.Shop;

/// <summary>The shop: packages, and coins below them.</summary>
public sealed class GameShopPanelController : PopWindow
{
    /// <summary>What the table offers, in the order of the shop. A package goes before the one that precedes the first dearer one.</summary>
    public static IReadOnlyList<ShopPackageInfo> GetItems()
    {
        var items = new List<ShopPackageInfo>();
        foreach (var row in TableManager.Instance.GetTable<TableShop>().Where(static row => row.show_in_shop))
        {
            if (ShopPackageInfo.TryRead(row) is { } info)
            {
                // Coins are appended, and FindPlace never answers more than the index of the first
                // coin, so packages stay ahead of coins whatever the order of the rows.
                items.Insert(info.IsPackage ? FindPlace(items, info.Price) : items.Count, info);
            }
        }

        return items;
    }

    protected override void Initialize()
    {
        var content = Node.Find("BaseBoard/ScrollRect/Viewport/Content/Packages");
        var coinContent = Node.Find("BaseBoard/ScrollRect/Viewport/Content/Scenode");
        var package = Load("ShopBundleItem");
        var coins = Load("ShopItem");
        foreach (var info in GetItems())
        {
            (info.IsPackage ? package.Instantiate(content) : coins.Instantiate(coinContent)).Get<ShopItem>().SetItemData(info);
        }

        // Only after the loop, since the nodes made there are what is arranged; RollUp comes last,
        // as it reads how far the list can scroll.
        var shelves = Node.Get<ShopShelves>();
        shelves.Arrange();
        shelves.RollUp();
    }

    private static Scenode Load(string name) => ResourcesManager.Instance.LoadResource<Scenode>(Prefab_Item_Prefix + name)!;

    private static int FindPlace(List<ShopPackageInfo> items, decimal price)
    {
        // Beside packages at 5, 10 and 20, one at 12 finds 20 at index 2 and goes to index 1.
        int place = items.FindIndex(item => !item.IsPackage || item.Price > price);
        return place < 0 || !items[place].IsPackage ? Math.Max(place, 0) : Math.Max(place - 1, 0);
    }
}
