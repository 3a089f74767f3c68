using Velmora.AppShell.Dialogs;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Waiting;
using Velmora.AppShell.Windows;
using Velmora.Net.Purchases;

namespace Velmora.Economy.Shop;

/// <summary>The test store's own screen. Like a real store's it lies over everything, the busy overlay included.</summary>
public static class TestStoreDialog
{
    public static Showing Ask(StoreProduct product)
    {
        bool isWaiting = WaitingManager.Instance.isShowing;
        if (isWaiting)
        {
            WaitingManager.Instance.CloseWindow();
        }

        var question = PopWindowBuilder.Pop(PopName.CommonDialogPanel, new CommonPanelData
        {
            title = "&key.UI_TEST_STORE_Title",
            message = LocaleConfigManager.Instance.GetLocalizedStringWithFormats("&key.UI_TEST_STORE_Msg", product.Title, product.PriceText),
            okBtnName = "&key.UI_TEST_STORE_BUTTON_Buy",
            cancelBtnName = "&key.UI_NETWORK_Button_Cancel",
            displayCloseBtn = false,
        });
        question.Then(_ =>
        {
            // The purchase may be over already, if another one has ended meanwhile.
            if (isWaiting && PurchaseProcess.IsWaiting)
            {
                WaitingManager.Instance.OpenWindow(1);
            }
        });
        return question;
    }
}
