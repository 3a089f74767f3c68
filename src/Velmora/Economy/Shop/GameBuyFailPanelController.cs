/*
 * Turns the reason that the window is opened with into one word, Kind, which decides the title,
 * the message and the opening sound.
 */
using Ostrel.UI;
using Velmora.AppShell.Services;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Windows;
using Velmora.Net.Purchases;

namespace Velmora.Economy.Shop;

/// <summary>Nothing was bought, or not yet.</summary>
public sealed class GameBuyFailPanelController : PopWindow<PurchaseFailureReason>
{
    private const string Failure = "FAIL";

    /// <summary>
    /// A cancelled or pending purchase is no error and keeps the usual sound.
    /// </summary>
    protected override int OpenSound => Kind == Failure ? TessalyCommonConst.Error_Sound_ID : base.OpenSound;

    /// <summary>
    /// The word becomes part of the text keys, as in "UI_POPUP_PURCHASE_DELAY_Title", so a new one
    /// needs both a title and a message.
    /// </summary>
    private string Kind => Data switch
    {
        PurchaseFailureReason.UserCancelled => "CANCEL",
        PurchaseFailureReason.ExistingPurchasePending => "DELAY",
        _ => Failure,
    };

    protected override void Initialize() => Node.Get<Button>("btn_confirm/GreenImage").Clicked.Add(CloseButtonClick);

    protected override void Show()
    {
        Node.Get<Label>("BaseBoard/TitleText").Text = LocaleConfigManager.Instance.GetLocalizedString(TessalyCommonConst.GetLocalKey($"UI_POPUP_PURCHASE_{Kind}_Title"));
        Node.Get<Label>("BaseBoard/Message").Text = LocaleConfigManager.Instance.GetLocalizedString(TessalyCommonConst.GetLocalKey($"UI_POPUP_PURCHASE_{Kind}_Msg"));
    }
}
