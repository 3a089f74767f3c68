/*
 * Fills the window once, in Initialize, from two table rows: row 1 of TableStarterPack gives
 * prices and discount, and its PackageID leads to the TableShop row whose product_id Purchase
 * hands to PurchaseProcess. EveryFrame then keeps the countdown up to date from the time that
 * StarterPackUtils holds. When that time is over it only reports so, and the window with its
 * button stays as it is.
 */
using System.Globalization;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;
using Velmora.AppShell.Services;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Resources;
using Velmora.ClientCore.Timing;

namespace Velmora.Economy.Shop;

/// <summary>The starter pack. When its time runs out while the player looks at it, he can still have it.</summary>
public sealed class GameBundlePackPanelController : PopWindow, IEveryFrame
{
    private TableShop? pack;
    /// <summary>
    /// The timestamp last drawn, so that the label is written once for each new value and not in
    /// each frame.
    /// </summary>
    private long second;

    /// <summary>How long the offer still holds, with at least two digits each.</summary>
    public static string GetTimeString(out bool noLeftSeconds)
    {
        long? left = StarterPackUtils.SecondsLeft;
        // A comparison with null is false: without a known time the label shows dashes and the
        // offer doesn't count as over. With 0 seconds left it does.
        noLeftSeconds = left < 1;
        return left == null ? "--:--:--" : TimeSpanExtensions.GetTimeStringByHourMinSec(left.Value);
    }

    public void EveryFrame()
    {
        if (Popupbase.GetTimestamp() is var now && now != second)
        {
            second = now;
            Node.Get<Label>("Time/TimeText").Text = GetTimeString(out bool isOver);
            if (isOver)
            {
                StarterPackUtils.SetOutOfData();
            }
        }
    }

    protected override void Initialize()
    {
        Node.Get<Button>("BuyButton/GreenImage").Clicked.Add(Purchase);
        if (TableManager.Instance.GetTableByID<TableStarterPack>(1) is not { } offer || TableManager.Instance.GetTableByID<TableShop>(offer.PackageID) is not { } row)
        {
            Log.Error("The shop's table has no starter pack.");
            return;
        }

        pack = row;
        // Comes after both rows are found, so that an offer which can't be shown returns above
        // without being begun.
        StarterPackUtils.BeginOnce();
        // OriginPrice is used as a row's id here, like PackageID below, and not as an amount; the
        // amount is in the string beside it.
        Node.Get<Label>("Price/OldText").Text = GetPrice(offer.OriginPrice, offer.OriginPriceString);
        Node.Get<Label>("BuyButton/GreenImage/NowText").Text = GetPrice(offer.PackageID, offer.CurrentPriceString);
        Node.Get<Label>("Price/Discount/Text").Text = GetDiscount(offer.Discount);
        CreateItem("bundle_pack_icon_coins", "&key.UI_STARTER_PACK_Item_Coins");
        if (offer.RewardContainsInfiniteEnergy)
        {
            CreateItem("bundle_pack_icon_energy", "&key.UI_STARTER_PACK_Item_Energies");
        }

        CreateItem("bundle_pack_icon_boosters", "&key.UI_STARTER_PACK_Item_Boosters");
    }

    /// <summary>
    /// The price text found for the row wins. When it is null or empty, the table's own string is
    /// shown with a dollar sign.
    /// </summary>
    private static string GetPrice(int row, string inDollars) =>
        TessalyCommon.Instance.GetLocalePriceStringByID(row) is { Length: > 0 } price ? price : "$" + inDollars;

    /// <summary>
    /// The table holds a share of one: 0.6 becomes "60%OFF" and 0.125 becomes "12.5%OFF". A text
    /// that can't be read leaves the label empty.
    /// </summary>
    private static string GetDiscount(string share) => ShopPackageInfo.TryReadNumber(share, out decimal discount)
        ? (discount * 100).ToString("0.##", CultureInfo.InvariantCulture) + "%OFF"
        : "";

    private void CreateItem(string picture, string name)
    {
        var item = ResourcesManager.Instance.LoadResource<Scenode>(Prefab_Item_Prefix + "GameBundlePackItemPanel")!.Instantiate(Node.Find("BgImage/EmailRewardContainer"));
        item.Get<Image>("AwardImage").Sprite = AssetLoaderUtils.GetSprite(AssetLoaderUtils.goods_prefix, picture);
        item.Get<Label>("AwardName").Text = LocaleConfigManager.Instance.GetLocalizedString(name);
    }

    private void Purchase() => PurchaseProcess.PurchaseProduct(pack?.product_id ?? "", PurchaseProcess.OnPurchased);
}
