using Ostrel.UI;
using Velmora.AppShell.Windows;

namespace Velmora.Events.MedalPass;

/// <summary>Tells that a medal pass is over. What it still owes the player is his by then, and he sees it next.</summary>
public sealed class GameOnePassClosePanelController : PopWindow
{
    private string gift = "";

    protected override void Initialize()
    {
        gift = OneTimePassMgr.Instance.NoteEndShown();
        Node.Get<Button>("Button").Clicked.Add(CloseButtonClick);
    }

    protected override void CloseButtonClick()
    {
        base.CloseButtonClick();
        if (gift.Length > 0)
        {
            PopWindowBuilder.Pop(PopName.GameChestRewardPanel, gift);
        }
    }
}
