using Ostrel.UI;
using Velmora.AppShell.Windows;

namespace Velmora.Social.Facebook;

/// <summary>Says what the first connection to Facebook has brought.</summary>
public sealed class GameConnectFBSuccessPanelController : PopWindow
{
    protected override void Initialize()
    {
        Node.Get<Button>("Button").Clicked.Add(CloseButtonClick);
        var message = Node.Get<Label>("BaseBoard/ComentText");
        message.Text = message.Text.Replace("%s", FbBingUtils.Reward, StringComparison.Ordinal);
    }
}
