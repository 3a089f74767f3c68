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
    /// <summary>The middle and the width of a text that has its slot for itself, and of one that shares it with a plus.</summary>
    private static readonly (float Middle, float Width) Alone = (26, 130);
    private static readonly (float Middle, float Width) Shared = (-1, 84);

    private Scenode lives = null!;
    private bool? hasPlus;

    /// <summary>Shows all amounts as they are now.</summary>
    public void SetTitleBarData() => Node.Get<UserInfoBar>().RefreshData();

    public void EveryFrame()
    {
        bool isMissing = !MLifeManager.Instance.InfiniteLife() && !MLifeManager.Instance.LifeFull();
        if (isMissing != hasPlus)
        {
            hasPlus = isMissing;
            ShowPlus(lives, "TimeValue", isMissing);
        }
    }

    protected override void OnCreate()
    {
        lives = Node.Find("Strength");
        lives.Get<Button>().Clicked.Add(AskForLives);
        Offer("Gold", "GoldValue", hasPlus: false, static () => PopWindowBuilder.Pop(PopName.CashTipsPanel));
        Offer("Diamond", "DiamondValue", hasPlus: true, static () => TessalyCommon.Instance.m_UI.ShowBuyDiamondUI());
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

    private static void ShowPlus(Scenode slot, string text, bool isShown)
    {
        slot.Find("Add").SetActive(isShown);
        var (middle, width) = isShown ? Shared : Alone;
        var rect = slot.Find(text).Rect;
        rect.AnchoredPosition = rect.AnchoredPosition with { X = middle };
        rect.SizeDelta = rect.SizeDelta with { X = width };
    }

    private void Offer(string name, string text, bool hasPlus, Action open)
    {
        var slot = Node.Find(name);
        slot.Get<Button>().Clicked.Add(open);
        ShowPlus(slot, text, hasPlus);
    }
}
