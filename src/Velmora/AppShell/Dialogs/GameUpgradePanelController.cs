namespace Velmora.AppShell.Dialogs;

/// <summary>The common dialog for a new version of the game.</summary>
public sealed class GameUpgradePanelController : CommonDialogPanelController;
