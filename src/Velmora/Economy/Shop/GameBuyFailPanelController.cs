using Ostrel.UI;
using Velmora.AppShell.Services;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Windows;
using Velmora.Net.Purchases;

namespace Velmora.Economy.Shop;

/// <summary>Nothing was bought, or not yet.</summary>
public sealed class GameBuyFailPanelController : PopWindow<PurchaseFailureReason>
{
    protected override void Initialize() => Node.Get<Button>("btn_confirm/GreenImage").Clicked.Add(CloseButtonClick);

    protected override void Show()
    {
        string kind = Data switch
        {
            PurchaseFailureReason.UserCancelled => "CANCEL",
            PurchaseFailureReason.ExistingPurchasePending => "DELAY",
            _ => "FAIL",
        };
        if (kind == "FAIL")
        {
            TessalyCommon.Instance.m_Music.PlaySound(TessalyCommonConst.Error_Sound_ID);
        }

        Node.Get<Label>("BaseBoard/TitleText").Text = LocaleConfigManager.Instance.GetLocalizedString($"&key.UI_POPUP_PURCHASE_{kind}_Title");
        Node.Get<Label>("BaseBoard/Message").Text = LocaleConfigManager.Instance.GetLocalizedString($"&key.UI_POPUP_PURCHASE_{kind}_Msg");
    }
}
