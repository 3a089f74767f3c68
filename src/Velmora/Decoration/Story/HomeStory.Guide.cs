using System.Globalization;
using Ostrel.Routines;
using Ostrel.UI;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Config;
using Velmora.Decoration.Chapters;
using Velmora.Decoration.Home;

namespace Velmora.Decoration.Story;

/// <content>The steps that teach the player to furnish his first room, and show him the plans of the others.</content>
public sealed partial class HomeStory
{
    /// <summary>From this number on, steps belong to the first room; those below open the plans of others.</summary>
    private const int FirstRoomSteps = 9995;

    /// <summary>Where a player who has left in the middle of the first room's steps goes on; null when all are done.</summary>
    private static TableGuide? FindNextStep()
    {
        if (GetStep() is { } step && int.TryParse(step.Guide_Unlock_Type, CultureInfo.InvariantCulture, out int spot)
            && TaskManager.GetTriggerState(Chapter, spot) == RoomTaskState.Finished)
        {
            // Who has furnished the spot without the frame needs none of the steps that lead there.
            for (var done = step; done != null; done = GetNext(done))
            {
                Note(done);
            }
        }

        return GetStep();

        static TableGuide? GetStep() => Global.WillShowGuideID(Chapter) is var id && id >= FirstRoomSteps ? TableManager.Instance.GetTableByID<TableGuide>(id) : null;
    }

    private static TableGuide? GetNext(TableGuide step) => Global.GetTableGuide(step.Guide_Get_Dialogue);

    /// <summary>One step after the other, each led on by its talk. A talk without text only names the next step. What is done already is passed over.</summary>
    /// <param name="step">The first one.</param>
    /// <param name="isResumed">Whether it is shown even if it was done before, since those after it need it.</param>
    private IEnumerator<Wait> Guide(TableGuide? step, bool isResumed = false)
    {
        for (; step != null; step = GetNext(step), isResumed = false)
        {
            if (IsDone(step) && !isResumed)
            {
                continue;
            }

            bool isPlan = step.Guide_Unlock == "blueprint", isChoice = step.Guide_Unlock is "style" or "confirm";
            if (isPlan && Chapter != Global.GetFirstChapterID())
            {
                Note(step);
            }
            else
            {
                ShowControls(true, isChoice || step.Guide_Unlock == "spot");
                if (step.Guide_Unlock == "match")
                {
                    TessalyCommon.Instance.InvokeTessalyCommonPosEvent(TessalyPos.ShowButtonEnterMatch);
                }

                yield return Wait.For(home.Watch(Wait.Until(() => !UIManager.Instance.IsCovered(home))));
                var frame = UINewPlayerGuideController.CallGide(step.id, FindControls(step.Guide_Unlock_Type), isBright: isChoice);
                yield return frame;
                if (frame.Answer is not true)
                {
                    yield break;
                }
            }

            int dialogue = step.Guide_Get_Dialogue;
            yield return Wait.For(isPlan ? ShowPlan(dialogue) : Talk.ShowDialogue(dialogue));
        }
    }

    private static bool IsDone(TableGuide step) => LocalDataBaseMamager.Instance.IsGuideFinished(step.id.ToString(CultureInfo.InvariantCulture));

    private static void Note(TableGuide step) => LocalDataBaseMamager.Instance.SetGuideData(step.id.ToString(CultureInfo.InvariantCulture));

    /// <summary>Controls by their names. Those of spots and styles bear their ids, some of them behind a comma or on what holds them.</summary>
    private List<Button> FindControls(string names)
    {
        var buttons = home.Node.GetAll<Button>();
        return [.. names.Split('|').SelectMany(name => buttons.Where(button =>
            button.Node.IsActive && (button.Node.Name == name || button.Node.Name.EndsWith("," + name, StringComparison.Ordinal) || button.Node.Parent?.Name == name)))];
    }
}
