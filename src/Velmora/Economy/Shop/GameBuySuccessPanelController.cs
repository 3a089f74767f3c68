/*
 * Names what was bought and waits for the button or the back key, which both end in Confirm. At
 * home Confirm closes the shop, shows the goods in AddGoodsPanel and opens the shop again when
 * that is done, except after a starter pack; elsewhere the window just closes. Nothing is added to
 * the wallet here: GetLines only works out what to show.
 */
using System.Globalization;
using Ostrel.UI;
using Velmora.AppShell.Services;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Resources;
using Velmora.Economy.Rewards;
using Velmora.Economy.Wallet;

namespace Velmora.Economy.Shop;

/// <summary>Thanks for a purchase. At home the goods then fly to the player's counters, and he is back in the shop.</summary>
public sealed class GameBuySuccessPanelController : PopWindow<ShopPackageInfo>
{
    private const int StarterPack = 101;

    public override bool OnBack()
    {
        Confirm();
        return true;
    }

    /// <summary>The picture of a row of the shop.</summary>
    internal static string GetSpriteByID(int id) => id switch
    {
        >= 7 and <= 12 => string.Create(CultureInfo.InvariantCulture, $"shop_coins_{id - 7}"),
        StarterPack => "pic_bundlepack_icon",
        _ when PurchasedGoods.IsStarterPack(id) => "pic_bundlepack_icon",
        _ => "shop_coins_single",
    };

    protected override int OpenSound => TessalyCommonConst.Purchase_Sound_ID;

    protected override void Initialize() => Node.Get<Button>("Panel/btn_confirm/GreenImage").Clicked.Add(Confirm);

    protected override void Show()
    {
        Node.Get<Image>("Panel/BaseBoard/IconImage").Sprite = AssetLoaderUtils.GetSprite(AssetLoaderUtils.goods_prefix, GetSpriteByID(Data.ItemID));
        var texts = LocaleConfigManager.Instance;
        // A package puts its name where the number of coins would stand, so the word "coins" is
        // cut out of the sentence first. The match is exact, and a text without that word stays
        // whole.
        Node.Get<Label>("Panel/BaseBoard/DescriptionText").Text = Data.IsPackage
            ? texts.GetLocalizedString("&key.UI_POPUP_PURCHASE_SUCCESS_Msg").Replace("coins", "", StringComparison.Ordinal)
                .Replace("%s", texts.GetLocalizedString(Data.PackageName), StringComparison.Ordinal).Trim()
            : texts.GetLocalizedStringWithFormat("&key.UI_POPUP_PURCHASE_SUCCESS_Msg", Data.CoinNumber.ToString(CultureInfo.CurrentCulture));
    }

    private static void ReOpenShopPanel(int row)
    {
        if (!PurchasedGoods.IsStarterPack(row) && PurchaseProcess.IsAtHome)
        {
            PopWindowBuilder.Pop(PopName.GameShopPanel);
        }
    }

    private void Confirm()
    {
        // The button and the back key can both come here; the second must not open another window
        // of rewards.
        if (!mIsOpen)
        {
            return;
        }

        var bought = Data;
        PurchaseProcess.RequestUnfulfilledPaymentsAndTryVerify("");
        CloseButtonClick();
        if (PurchaseProcess.IsAtHome)
        {
            UIManager.Instance.CloseWindow(nameof(PopName.GameShopPanel), destroy: true);
            PopWindowBuilder.Pop(PopName.AddGoodsPanel, GetLines(bought)).Then(_ => ReOpenShopPanel(bought.ItemID));
        }
    }

    /// <summary>The player has all of it already.</summary>
    private static List<AddGoodData> GetLines(ShopPackageInfo bought)
    {
        var lines = new List<AddGoodData>();
        // The coins are put in front after the filter, so their line comes first even when their
        // number is 0, and the list is never empty.
        foreach (var (goods, count) in bought.Items.Where(static item => item.ItemCount > 0).Prepend(new ShopPackageItemInfo(GoodsId.Coin, bought.CoinNumber)))
        {
            var now = AddGoodData.Announce(goods, count);
            // Announce reads a wallet that holds the goods already, so they are taken off again:
            // with 1500 coins now and 500 bought, the counter starts at 1000 and climbs to 1500.
            // The result can't fall below 0, even if some have been used up since, as seconds of
            // unlimited lives are.
            lines.Add(now with { beforeValue = Math.Max(now.beforeValue - count, 0) });
        }

        return lines;
    }
}
