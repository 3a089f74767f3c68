/*
 * The button closes the notice, and its dismissal marks the end as told.
 */
using Ostrel.UI;
using Velmora.AppShell.Windows;

namespace Velmora.Events.WinStreak;

/// <summary>Tells that a win streak is over.</summary>
public sealed class GameWinStreekClosePanelController : PopWindow
{
    protected override void Initialize() => Node.Get<Button>("Button").Clicked.Add(CloseButtonClick);

    /// <summary>
    /// For an earlier activity's end this only clears the pending id.
    /// </summary>
    protected override void OnDismiss() => WinStreekMgr.Instance.NoteEndShown();
}
