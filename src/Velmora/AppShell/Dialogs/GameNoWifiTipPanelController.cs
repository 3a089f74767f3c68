using Ostrel.UI;
using Velmora.AppShell.Windows;

namespace Velmora.AppShell.Dialogs;

/// <summary>Says that the internet is missing. Whoever opens it may give an action for "Try again".</summary>
public sealed class GameNoWifiTipPanelController : PopWindow
{
    private Action? RetryCallback;

    protected override void Initialize() => Node.Get<Button>("btn_connect/GreenImage").Clicked.Add(() => CloseAfter(RetryCallback));

    protected override void Show(object?[] objs) => RetryCallback = objs.FirstOrDefault() as Action;
}
