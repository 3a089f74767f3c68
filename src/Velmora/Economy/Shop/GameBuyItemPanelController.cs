/*
 * Show reads the table row given as Data into three fields, and buy works from these alone, so
 * nothing can be sold before Show has found its row. With too few coins buy opens the shop and
 * closes this window; otherwise it takes the coins, adds the goods and answers true.
 */
using System.Globalization;
using Ostrel.UI;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.GameEvents;
using Velmora.Economy.Wallet;

namespace Velmora.Economy.Shop;

/// <summary>Sells a package of boosters for coins: it is opened with the package's row, and answers true when they are bought.</summary>
public sealed class GameBuyItemPanelController : PopWindow<int>
{
    private const int PurchaseRow = 5;

    private int itemId;
    private int count;
    /// <summary>
    /// Stays 0 until a row is read, and buy refuses any price below 1.
    /// </summary>
    private int price;

    protected override void Initialize() => Node.Get<Button>("BuyButton/GreenImage").Clicked.Add(buy);

    protected override void Show()
    {
        if (TableManager.Instance.GetTableByID<TableMShop>(Data) is not { } package)
        {
            CloseButtonClick();
            return;
        }

        // Each of the two texts must be one whole number; a list such as "3|101" would throw here.
        itemId = int.Parse(package.itemID, CultureInfo.InvariantCulture);
        count = int.Parse(package.itemNum, CultureInfo.InvariantCulture);
        price = package.price;
        Node.Get<Label>("BaseBoard/TitleText").Text = LocaleConfigManager.Instance.GetLocalizedString(package.name);
        Node.Get<Label>("BgImage/DescriptionText").Text = LocaleConfigManager.Instance.GetLocalizedString(package.des);
        Node.Get<Image>("BgImage/ItemImage").Sprite = MatchUI_Utils.GetGoodsIconSpriteByID(itemId);
        Node.Get<Label>("BgImage/Count").Text = string.Create(CultureInfo.CurrentCulture, $"x{count}");
        Node.Get<Label>("BuyButton/GreenImage/Layout/CountText").Text = price.ToString(CultureInfo.CurrentCulture);
    }

    private void buy()
    {
        var wallet = MUserInfoManager.Instance;
        // Once the window no longer counts as open, a further click must not pay a second time.
        if (!mIsOpen || price < 1)
        {
            return;
        }

        if (wallet.GetCoins() < price)
        {
            TessalyCommon.Instance.m_UI.ShowBuyDiamondUI();
            CloseButtonClick();
            return;
        }

        // The goods are given only if the wallet confirms that the coins were taken.
        if (wallet.ConsumeCoin(price, TessalyPos.BuyItemCostCoin))
        {
            if (TableManager.Instance.GetTableByID<TableEffectAndSound>(PurchaseRow) is { } row)
            {
                TessalyCommon.Instance.m_Music.PlaySound(row.Sound_ID);
            }

            wallet.AddGoods(itemId, count, TessalyPos.BuyItemAddItem);
            CloseWith(true);
            // Fired last, when the goods have been added and the window has its answer.
            EventManager.Fire(EventManagerType.BuyBoosterSuccess, itemId);
        }
    }
}
