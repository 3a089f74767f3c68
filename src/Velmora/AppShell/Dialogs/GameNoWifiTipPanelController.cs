using Ostrel.UI;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;

namespace Velmora.AppShell.Dialogs;

/// <summary>Says that the internet is missing. The answer is true when the player wants to try again.</summary>
public sealed class GameNoWifiTipPanelController : PopWindow
{
    protected override void Initialize() => Node.Get<Button>("btn_connect/GreenImage").Clicked.Add(() => CloseWith(true));

    protected override int OpenSound => TessalyCommonConst.Error_Sound_ID;
}
