using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Services;
using Velmora.AppShell.Toasts;
using Velmora.AppShell.Windows;
using Velmora.Economy.Lives;
using Velmora.Economy.Wallet;

namespace Velmora.Decoration.Home;

/// <summary>Lives, cash and coins at the top of the home screen, each with a way to more.</summary>
public sealed class CurrencyBar : StageletBehaviour, IUiElement, IEveryFrame
{
    /// <summary>What stays free at the right of a text that has its slot for itself, and of one that shares it with a plus.</summary>
    private const float Alone = 20;
    private const float Shared = 70;

    private Scenode lives = null!;
    private bool? hasPlus;

    /// <summary>Shows all amounts as they are now.</summary>
    public void SetTitleBarData()
    {
        Node.Get<UserInfoBar>().RefreshData();
        MLifeManager.Instance.ShowPresent();
    }

    public void EveryFrame()
    {
        bool isMissing = !MLifeManager.Instance.InfiniteLife() && !MLifeManager.Instance.LifeFull();
        if (isMissing != hasPlus)
        {
            hasPlus = isMissing;
            lives.Find("Add").SetActive(isMissing);
            var time = lives.Find("TimeValue").Rect;
            time.OffsetMax = time.OffsetMax with { X = isMissing ? -Shared : -Alone };
        }
    }

    protected override void OnCreate()
    {
        lives = Node.Find("Strength");
        lives.Get<Button>().Clicked.Add(AskForLives);
        Node.Get<Button>("Gold").Clicked.Add(static () => PopWindowBuilder.Pop(PopName.CashTipsPanel));
        Node.Get<Button>("Diamond").Clicked.Add(static () => TessalyCommon.Instance.m_UI.ShowBuyDiamondUI());
        EveryFrame();
    }

    private static void AskForLives()
    {
        if (MLifeManager.Instance.InfiniteLife() || MLifeManager.Instance.LifeFull())
        {
            ToastManager.Instance.ShowMessage("&key.UI_ENERGY_TIPS_Msg_01", -100);
        }
        else
        {
            TessalyCommon.Instance.m_UI.ShowAddStrengthUI();
        }
    }
}
