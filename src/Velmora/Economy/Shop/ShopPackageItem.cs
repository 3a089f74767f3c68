/*
 * Shows a package in the shop: picture, coins, title, flag and a small node for each of its goods.
 * The price and the buy button come from ShopItem, whose SetItemData calls Refresh here once Info
 * is set; the base's way of showing coins is replaced, not extended. Refresh adds goods to the
 * grid and clears none, so it counts on one SetItemData for each node.
 */
using System.Globalization;
using Ostrel.Drawing;
using Ostrel.Templates;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Resources;
using Velmora.Economy.Rewards;
using Velmora.Economy.Wallet;

namespace Velmora.Economy.Shop;

/// <summary>A package, with all that is in it.</summary>
public sealed class ShopPackageItem : ShopItem
{
    /// <summary>By their number in the table; 0 is none.</summary>
    private static readonly (string Sprite, string Text, Colour Outline)[] Flags =
    [
        ("", "", default),
        ("ui_shop_best", "&key.UI_SHOP_FLAG_Best", Colour.Parse("#1F6400")),
        ("ui_shop_popular", "&key.UI_SHOP_FLAG_Popular", Colour.Parse("#4A0E86")),
        ("ui_shop_sale", "&key.UI_SHOP_FLAG_Sale", Colour.Parse("#7A0A00")),
    ];

    protected override void Refresh()
    {
        Node.Get<Image>("CoinImage").Sprite = GetSprite(GameBuySuccessPanelController.GetSpriteByID(Info.ItemID));
        Node.Get<Label>("CoinNumberText").Text = Info.CoinNumber.ToString(CultureInfo.CurrentCulture);
        Node.Get<Label>("Bundletitle").Text = LocaleConfigManager.Instance.GetLocalizedString(Info.PackageName);
        // A number outside the table, such as 4, gives a default entry whose Sprite is null;
        // ShowFlag hides the flag then, as it does for 0.
        ShowFlag(Flags.ElementAtOrDefault(Info.FlagIndex));
        var template = ResourcesManager.Instance.LoadResource<Scenode>(PopWindow.Prefab_Item_Prefix + "GoodsItem")!;
        // A package whose lists could not be read has no Items, and shows only its coins.
        foreach (var item in Info.Items.Where(static item => item.ItemCount != 0))
        {
            var goods = template.Instantiate(Node.Find("GoodsGrid"));
            goods.Get<Image>("Image").Sprite = MatchUI_Utils.GetGoodsIconSpriteByID(item.ItemID);
            goods.Get<Label>("Text").Text = GoodsText.GetCount(item.ItemID, item.ItemCount);
        }
    }

    private void ShowFlag((string Sprite, string Text, Colour Outline) flag)
    {
        var image = Node.Get<Image>("Flag");
        image.Node.SetActive(flag.Sprite is { Length: > 0 });
        // Entry 0 and a default entry have no sprite or text to look up.
        if (image.Node.IsActiveSelf)
        {
            image.Sprite = GetSprite(flag.Sprite);
            var text = image.Node.Get<Label>("Text");
            (text.Text, text.Outline) = (LocaleConfigManager.Instance.GetLocalizedString(flag.Text), flag.Outline);
        }
    }
}
