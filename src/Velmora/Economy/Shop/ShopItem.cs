/*
 * Shows one offer of the shop and starts its purchase. SetItemData stores the offer, writes its
 * price on the button and calls Refresh, which ShopPackageItem overrides to show a package instead
 * of coins. A click hands the product to PurchaseProcess, whose OnPurchased hears how it ends.
 * Info is null until SetItemData has run, so that must come before a click.
 */
using System.Globalization;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Services;
using Velmora.ClientCore.Resources;

namespace Velmora.Economy.Shop;

/// <summary>Something that the shop offers, with its price on the button. As it is, it shows coins.</summary>
public class ShopItem : StageletBehaviour, IUiElement
{
    private const int FirstPile = 0;
    private const int LastPile = 5;

    protected ShopPackageInfo Info { get; private set; } = null!;

    public void SetItemData(ShopPackageInfo packageInfo)
    {
        // Set first, because the price text and Refresh both read it.
        Info = packageInfo;
        Node.Get<Label>("BuyButton/GreenImage/MoneyText").Text = GetPriceLocaleString();
        Refresh();
    }

    protected static Ostrel.Drawing.Sprite? GetSprite(string name) => AssetLoaderUtils.GetSprite(AssetLoaderUtils.publictexture_prefix, name);

    protected override void OnCreate() => Node.Get<Button>("BuyButton/GreenImage").Clicked.Add(BuyItemClick);

    protected virtual void Refresh()
    {
        // The dearer, the higher the pile.
        int pile = Math.Clamp(Info.ItemID - 1, FirstPile, LastPile);
        // Row 1 gives coins-0 and row 4 gives coins-3; from row 6 on it stays at coins-5.
        Node.Get<Image>("CoinImage").Sprite = GetSprite(string.Create(CultureInfo.InvariantCulture, $"coins-{pile}"));
        Node.Get<Label>("CoinNumberText").Text = Info.CoinNumber.ToString("N0", CultureInfo.CurrentCulture);
    }

    /// <summary>As the store writes it, else in dollars.</summary>
    private string GetPriceLocaleString() => TessalyCommon.Instance.GetLocalePriceStringByID(Info.ItemID) is { Length: > 0 } price
        ? price
        : "$" + Info.Price.ToString(CultureInfo.InvariantCulture);

    private void BuyItemClick() => PurchaseProcess.PurchaseProduct(Info.ProductID, PurchaseProcess.OnPurchased);
}
