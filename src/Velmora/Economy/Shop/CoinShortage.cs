using Velmora.AppShell.Services;
using Velmora.AppShell.Toasts;
using Velmora.AppShell.Windows;

namespace Velmora.Economy.Shop;

/// <summary>Something costs more coins than the player has.</summary>
public static class CoinShortage
{
    private const float ToastHeight = 420;

    /// <summary>Leads him to the shop. As long as there is none, he is only told.</summary>
    /// <returns>Whether the shop opens.</returns>
    public static bool LeadToShop()
    {
        if (!UIManager.HasWindow(nameof(PopName.GameShopPanel)))
        {
            ToastManager.Instance.ShowMessage("&key.UI_GENERAL_Too_Few_Coins", ToastHeight);
            return false;
        }

        TessalyCommon.Instance.m_UI.ShowBuyDiamondUI();
        return true;
    }
}
