/*
 * Sells a full set of lives and watches whether it is still needed. The price is read once when
 * the window is set up, and from then until dismissal a refresh runs each second, closing the
 * window when lives are full but not unlimited. A purchase pays, gives the lives, restarts the
 * recovery time and ends in ShowGiven, which derived windows use for their own gifts too.
 */
using System.Globalization;
using Ostrel.UI;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Toasts;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.GameEvents;
using Velmora.Economy.Rewards;
using Velmora.Economy.Wallet;

namespace Velmora.Economy.Lives;

/// <summary>Offers a full set of lives for coins, and tells when the next one comes. The answer is true when the player has got some. Once they are full it closes by itself.</summary>
public class GameLifeSimplePanelController : PopWindow
{
    /// <summary>The package of the shop that holds the lives.</summary>
    private const int Package = 1007;

    private int price;

    private static MUserInfoManager Wallet => MUserInfoManager.Instance;

    protected override void Initialize()
    {
        // The shop table must hold this row. The same number is shown on the button and later
        // paid.
        price = TableManager.Instance.GetTableByID<TableMShop>(Package)!.price;
        Node.Get<Label>("FillLifeButton/Words/CoinText").Text = price.ToString("N0", CultureInfo.CurrentCulture);
        Node.Get<Button>("FillLifeButton").Clicked.Add(Refill);
        EventManager.Subscribe(EventManagerType.PassOneSecond, Refresh);
    }

    protected override void Show()
    {
        Node.Get<Label>("BaseBoard/TitleText").Text = LocaleConfigManager.Instance.GetLocalizedString(
            Wallet.GetEnergys() > 0 ? "&key.UI_ENERGY_POPUP_TITLE_More" : "&key.UI_ENERGY_POPUP_TITLE_Out");
        Refresh(null);
    }

    /// <summary>
    /// Undoes the subscription made in Initialize; otherwise the refresh would go on for a
    /// dismissed window.
    /// </summary>
    protected override void OnDismiss() => EventManager.Unsubscribe(EventManagerType.PassOneSecond, Refresh);

    /// <summary>Shows how the player's new lives come.</summary>
    protected void ShowGiven(AddGoodData lives)
    {
        PopWindowBuilder.Pop(PopName.AddGoodsPanel, new[] { lives });
        CloseWith(true);
    }

    private void Refill()
    {
        // Checked before the coins, so a player whose lives came back in the meantime pays
        // nothing.
        if (MLifeManager.Instance.LifeFull())
        {
            ToastManager.Instance.ShowMessage("&key.UI_ENERGY_TIPS_Msg_01", 100);
        }
        else if (Wallet.GetCoins() < price)
        {
            StepAsideFor(TessalyCommon.Instance.m_UI.ShowBuyDiamondUI());
        }
        else
        {
            Wallet.ConsumeCoin(price, TessalyPos.BuyEnergyCostCoin);
            // Gives the whole set of 5, however many are left, not just the missing ones.
            var given = AddGoodData.GiveAward(GoodsId.Life, MLife.LifeMaxCount, TessalyPos.BuyEnergyAddEnergy);
            // Time already run toward the next life is dropped; counting starts again from now.
            MLifeManager.Instance.ResetCountDown();
            ShowGiven(given);
        }
    }

    private void Refresh(object? arg)
    {
        var lives = MLifeManager.Instance;
        bool isInfinite = lives.InfiniteLife();
        Node.Find("NextLifeText").SetActive(!isInfinite);
        // Unlimited lives are left out here, or a player with a full set would have the window
        // closed on him while they last.
        if (!isInfinite && lives.LifeFull())
        {
            CloseButtonClick();
        }
    }
}
