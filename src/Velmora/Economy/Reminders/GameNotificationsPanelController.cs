using Ostrel.Preferences;
using Ostrel.UI;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;

namespace Velmora.Economy.Reminders;

/// <summary>Offers a player who has switched the reminders off to have them again. The answer is true when he wants to.</summary>
public sealed class GameNotificationsPanelController : PopWindow
{
    protected override void Initialize() => Node.Get<Button>("btn_connect/GreenImage").Clicked.Add(Confirm);

    private void Confirm()
    {
        PreferenceStore.Set(Switches.RemindersKey, 1);
        CloseWith(true);
    }
}
