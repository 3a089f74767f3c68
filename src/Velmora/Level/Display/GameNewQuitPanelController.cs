/*
 * Shows what quitting would cost as a row of items built from Stakes, and reports the player's
 * answer. The base class wires the buttons to Answer, so the override here sees each choice before
 * the window closes.
 */
using Ostrel.UI;
using Velmora.AppShell.Positions;
using Velmora.Events.MedalPass;

namespace Velmora.Level.Display;

/// <summary>The same question, with the streak and the medals that would be lost.</summary>
public sealed class GameNewQuitPanelController : GameQuitPanelController
{
    protected override void Show()
    {
        // The base Show is not called, so the dog must be hidden here; the inherited OnDismiss
        // brings him back.
        ShowDogAtTop(false);
        bool hasPass = OneTimePassMgr.Instance.isActiveStart(), hasStreak = Stakes.Streak > 0;
        var items = Node.Find("BaseBoard/ItemContainer");
        items.DestroyChildren();
        if (Stakes.HasLife)
        {
            Stakes.AddLife(items);
        }

        if (hasStreak)
        {
            Stakes.AddStreak(items);
        }

        if (hasPass)
        {
            Stakes.AddMedals(items, Stakes.Attempt);
            Stakes.Report(OpsEventAction.QuitPopup);
        }

        Node.Get<Label>("BaseBoard/LoseText").Text = Stakes.Sentence;
    }

    protected override void Answer(bool quits)
    {
        Stakes.Report(quits ? OpsEventAction.QuitYes : OpsEventAction.QuitNo);
        base.Answer(quits);
    }
}
