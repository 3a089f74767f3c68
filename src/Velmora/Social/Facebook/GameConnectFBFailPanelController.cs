using Ostrel.UI;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;

namespace Velmora.Social.Facebook;

/// <summary>The game isn't connected to Facebook, whoever has broken that off. The answer is true when the player wants to try again.</summary>
public sealed class GameConnectFBFailPanelController : PopWindow
{
    protected override void Initialize() => Node.Get<Button>("btn_connect/GreenImage").Clicked.Add(() => CloseWith(true));

    protected override int OpenSound => TessalyCommonConst.Error_Sound_ID;
}
