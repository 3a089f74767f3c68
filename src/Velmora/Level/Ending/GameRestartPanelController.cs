using Ostrel.UI;
using Velmora.AppShell.Windows;

namespace Velmora.Level.Ending;

/// <summary>Tells that no move was left on the board. Everything that the level has cost is the player's again, and the level begins anew, whatever closes this.</summary>
public sealed class GameRestartPanelController : PopWindow
{
    protected override void Initialize() => Node.Get<Button>("RestartButton").Clicked.Add(() => CloseWith(true));
}
