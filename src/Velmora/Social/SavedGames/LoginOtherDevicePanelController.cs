using Ostrel.UI;
using Velmora.AppShell.Windows;

namespace Velmora.Social.SavedGames;

/// <summary>Says that the game that came from the player's other device can't be opened. The one on this device stays as it is.</summary>
public sealed class LoginOtherDevicePanelController : PopWindow
{
    public static Showing Open() => UIManager.Instance.OpenWindow("LoginOtherDevicePanel", UIWindowType.PopupTip);

    protected override void Initialize() => Node.Get<Button>("btn_connect/GreenImage").Clicked.Add(CloseButtonClick);
}
