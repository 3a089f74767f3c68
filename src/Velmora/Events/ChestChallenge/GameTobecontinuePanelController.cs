using Ostrel.UI;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Windows;

namespace Velmora.Events.ChestChallenge;

/// <summary>Tells a player who has won the last level that there are chests for him.</summary>
public sealed class GameTobecontinuePanelController : PopWindow
{
    protected override void Initialize() => Node.Get<Button>("Button").Clicked.Add(SearchForTreasure);

    private void SearchForTreasure()
    {
        CloseWith(true);
        GameTreasureMgr.Instance.Report(OpsEventAction.PopMain, "comming_soon");
        GameTreasureMgr.Instance.showTreasurePanel();
    }
}
