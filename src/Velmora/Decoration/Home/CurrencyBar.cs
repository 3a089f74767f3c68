using System.Globalization;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Services;
using Velmora.AppShell.Toasts;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Utilities;
using Velmora.Economy.Lives;
using Velmora.Economy.Wallet;

namespace Velmora.Decoration.Home;

/// <summary>Lives with the time to the next one, cash and coins, at the top of the home screen.</summary>
public sealed class CurrencyBar : StageletBehaviour, IUiElement, IEveryFrame
{
    private int shownSeconds = -1;
    private int shownLives = -1;
    private Label lives = null!;
    private Label time = null!;
    private Scenode infinite = null!;
    private Scenode plus = null!;
    private Label cash = null!;
    private Label coins = null!;

    private static bool IsInfinite => MLifeManager.Instance.InfiniteLife();

    /// <summary>Shows all amounts as they are now.</summary>
    public void SetTitleBarData()
    {
        UpdateEnergyLife();
        cash.Text = MUserInfoManager.Instance.GetCashs().ToString("N0", CultureInfo.CurrentCulture);
        coins.Text = MUserInfoManager.Instance.GetCoins().ToString("N0", CultureInfo.CurrentCulture);
    }

    public void EveryFrame() => UpdateEnergyLife();

    protected override void OnCreate()
    {
        lives = Node.Get<Label>("Strength/StrengthValue");
        time = Node.Get<Label>("Strength/TimeValue");
        infinite = Node.Find("Strength/InfinteTime");
        plus = Node.Find("Strength/Add");
        cash = Node.Get<Label>("Gold/GoldValue");
        coins = Node.Get<Label>("Diamond/DiamondValue");
        Node.Get<Button>("Strength").Clicked.Add(AskForLives);
        Offer("Gold", PopName.CashTipsPanel, static () => PopWindowBuilder.Pop(PopName.CashTipsPanel));
        Offer("Diamond", PopName.GameShopPanel, static () => TessalyCommon.Instance.m_UI.ShowBuyDiamondUI());
        MUserInfoManager.Instance.AddObserver(OnWalletChange);
    }

    protected override void OnDestroy() => MUserInfoManager.Instance.RemoveObserver(OnWalletChange);

    private static void AskForLives()
    {
        if (IsInfinite || MLifeManager.Instance.LifeFull())
        {
            ToastManager.Instance.ShowMessage("&key.UI_ENERGY_TIPS_Msg_01", -100);
        }
        else
        {
            TessalyCommon.Instance.m_UI.ShowAddStrengthUI();
        }
    }

    private void Offer(string name, PopName popup, Action open)
    {
        bool isOffered = UIManager.HasWindow(popup.ToString());
        var slot = Node.Find(name);
        slot.Get<Button>().IsSwitchedOn = isOffered;
        slot.Find("Add").SetActive(isOffered && slot.Find("Add").IsActiveSelf);
        slot.Get<Button>().Clicked.Add(open);
    }

    /// <summary>Whoever counts the amounts up by himself wants the old ones to stay.</summary>
    private void OnWalletChange(int type, int value, bool isCountedUp)
    {
        if (!isCountedUp)
        {
            SetTitleBarData();
        }
    }

    private void UpdateEnergyLife()
    {
        bool isInfinite = IsInfinite;
        int count = isInfinite ? 0 : MUserInfoManager.Instance.GetEnergys();
        int seconds = isInfinite ? MLifeManager.Instance.RemainInfiniteSecond : count < MLife.LifeMaxCount ? MLifeManager.Instance.RemainRecoverSecond : 0;
        if ((count, seconds) == (shownLives, shownSeconds) && infinite.IsActiveSelf == isInfinite)
        {
            return;
        }

        (shownLives, shownSeconds) = (count, seconds);
        infinite.SetActive(isInfinite);
        plus.SetActive(!isInfinite && count < MLife.LifeMaxCount);
        lives.Text = isInfinite ? "" : count.ToString(CultureInfo.CurrentCulture);
        time.Text = isInfinite || count < MLife.LifeMaxCount ? CommonUtil.SecondToTimeFormat(seconds) : "";
    }
}
