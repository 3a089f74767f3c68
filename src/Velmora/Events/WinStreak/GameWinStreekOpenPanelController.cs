using Ostrel.UI;
using Velmora.AppShell.Windows;

namespace Velmora.Events.WinStreak;

/// <summary>Tells that a win streak can begin; it begins with that.</summary>
public sealed class GameWinStreekOpenPanelController : PopWindow
{
    protected override void Initialize()
    {
        WinStreekMgr.Instance.ActiveWinStreek();
        Node.Get<Button>("Button").Clicked.Add(CloseButtonClick);
    }

    protected override void OnDismiss() => WinStreekMgr.Instance.m_WinStreekInfo.IsShowOpenPanel = true;
}
