using Ostrel.UI;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;

namespace Velmora.Social.Facebook;

/// <summary>Facebook didn't let the player in. The answer is true when he wants to try again.</summary>
public sealed class GameConnectFBFailPanelController : PopWindow
{
    protected override void Initialize() => Node.Get<Button>("btn_connect/GreenImage").Clicked.Add(() => CloseWith(true));

    protected override int OpenSound => TessalyCommonConst.Error_Sound_ID;
}
