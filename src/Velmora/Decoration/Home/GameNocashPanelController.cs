using Ostrel.UI;
using Velmora.AppShell.Windows;

namespace Velmora.Decoration.Home;

/// <summary>The furniture is too dear, and a level brings more cash.</summary>
public sealed class GameNocashPanelController : PopWindow
{
    protected override void Initialize()
    {
        var play = Node.Get<Button>("BaseBoard/PlayButton");
        play.Node.Get<Label>("Words/LevelText").Text = UIMainController.LevelText;
        play.Clicked.Add(() =>
        {
            CloseWindowWithinUIMgr(true);
            UIMainController.BtnGotoMatch3_Click();
        });
    }
}
