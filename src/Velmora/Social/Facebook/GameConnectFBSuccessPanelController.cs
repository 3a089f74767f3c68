/*
 * Fills the success message once, when the window is set up, depending on whether the coins wait
 * in a letter.
 */
using Ostrel.Drawing;
using Ostrel.UI;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Resources;

namespace Velmora.Social.Facebook;

/// <summary>Says that the game is connected to Facebook, and what that has brought.</summary>
public sealed class GameConnectFBSuccessPanelController : PopWindow
{
    protected override void Initialize()
    {
        Node.Get<Button>("Button").Clicked.Add(CloseButtonClick);
        var message = Node.Get<Label>("BaseBoard/ComentText");
        if (FbBingUtils.IsRewardInLetter)
        {
            // The label's own text is the pattern: with a reward of 50, "50" takes the place of
            // "%s".
            message.Text = message.Text.Replace("%s", FbBingUtils.Reward, StringComparison.Ordinal);
        }
        else
        {
            // Without a waiting gift neither text nor picture may promise coins, so both are
            // exchanged.
            message.Text = LocaleConfigManager.Instance.GetLocalizedString("&key.UI_FACEBOOK_BIND_SUCCESS_Msg");
            Node.Get<Image>("BaseBoard/Picture").Sprite = ResourcesManager.Instance.LoadResource<Sprite>("Match3Submodule/Export/Texture/public/social-friend");
        }
    }
}
