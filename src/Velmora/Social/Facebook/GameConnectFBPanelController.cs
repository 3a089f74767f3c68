/*
 * Offers the login to Facebook with the coins it brings, and reports whether the player takes it
 * or puts it off. Accepting closes the window and hands over to the login, which needs a
 * connection.
 */
using Ostrel.UI;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;
using Velmora.Net.Account;

namespace Velmora.Social.Facebook;

/// <summary>Proposes to connect the game to Facebook. Whoever closes it will be asked again later.</summary>
public sealed class GameConnectFBPanelController : PopWindow
{
    protected override void Initialize() => Node.Get<Button>("btn_connect/GreenImage").Clicked.Add(Connect);

    protected override void Show() => Node.Get<Label>("BaseBoard/Amount").Text = FbBingUtils.Reward;

    protected override void CloseButtonClick()
    {
        TessalyCommon.Instance.InvokeTessalyCommonPosEvent(TessalyPos.BindFacebookClickLater);
        base.CloseButtonClick();
    }

    private void Connect()
    {
        TessalyCommon.Instance.InvokeTessalyCommonPosEvent(TessalyPos.BindFacebookClickBind);
        CloseInto(PopWindowBuilder.PopOnline(static () =>
        {
            // Asked at this point because the account may have been connected by the time the step
            // runs.
            if (!AccountManager.Instance.HasBindFacebook())
            {
                FBBtnController.Instance.clickFacebookLogin("auto");
            }

            // Ends this step at once, without waiting for the login; its outcome is handled by
            // FBBtnController.
            return Showing.Over();
        }));
    }
}
