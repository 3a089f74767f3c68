/*
 * Fills the stakes into the window that sells moves, whose buying and declining it inherits
 * unchanged. The inherited Show calls ShowLoss, which adds the streak, the medals or both, and
 * then the sentence.
 */
using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Positions;
using Velmora.ClientCore.Resources;
using Velmora.Events.MedalPass;
using Velmora.Level.Display;
using Velmora.Level.Session;

namespace Velmora.Level.Boosters;

/// <summary>The offer once more, for a player who has declined it: with the streak and the medals that go with the level.</summary>
public abstract class LastChancePanel : GameFailPanelController
{
    private const float ArrowSize = 52;

    protected override void ShowLoss()
    {
        var items = Node.Find("BgImage/ItemContainer");
        bool hasStreak = Stakes.Streak > 0;
        if (hasStreak)
        {
            Stakes.AddStreak(items);
        }

        if (OneTimePassMgr.Instance.isActiveStart())
        {
            int attempt = Stakes.Attempt;
            Stakes.AddMedals(items, attempt);
            // The step to the next attempt is shown only without a streak and before the last
            // attempt. With attempt 1 of 3 the row reads medals of 1, arrow, medals of 2.
            if (!hasStreak && attempt < Stakes.LastAttempt)
            {
                AddArrow(items);
                Stakes.AddMedals(items, attempt + 1);
            }

            // Reported only while the pass is active: first the appearance, then one answer, where
            // anything but Use counts as quitting.
            Stakes.Report(OpsEventAction.QuitPopup);
            Showing.Then(static answer => Stakes.Report(answer is SelectMoveBooster.Use ? OpsEventAction.QuitNo : OpsEventAction.QuitYes));
        }

        Node.Get<Label>("BgImage/SelectText").Text = Stakes.Sentence;
    }

    private static void AddArrow(Scenode row)
    {
        var arrow = new Scenode("Arrow", row).Add<Image>();
        (arrow.Sprite, arrow.IsTarget) = (ResourcesManager.Instance.LoadResource<Sprite>("ResCommon/Export/UI/arrow-right"), false);
        arrow.Rect.Size = new Vector2(ArrowSize);
    }
}
