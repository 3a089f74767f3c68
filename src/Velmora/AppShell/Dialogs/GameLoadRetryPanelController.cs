namespace Velmora.AppShell.Dialogs;

/// <summary>The common dialog for a start that needs the network.</summary>
public sealed class GameLoadRetryPanelController : CommonDialogPanelController;
