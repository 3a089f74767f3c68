using System.Globalization;
using Ostrel.Drawing;
using Ostrel.Preferences;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.Templates;
using Velmora.AppShell.BackKey;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Geometry;
using Velmora.ClientCore.Settings;
using Velmora.ClientCore.Singletons;
using Velmora.Economy.Wallet;
using Velmora.Events.Levels;
using Velmora.Level.Display;

namespace Velmora.Level.Guide;

/// <summary>
/// Teaches by doing. A lesson is a row of steps; from its beginning to its end only that reacts which the shown step asks for. Whoever
/// lets the player do something asks <c>CanInteractive</c> first, and calls <see cref="NextGuide"/> when it is done.
/// A lesson is taught each time that its level begins; those marked <see cref="TableMGuide.onlyOnce"/>, once at each level of the player, and not in the
/// chest challenge: whoever plays that has won their levels before.
/// </summary>
public sealed class GuideManager : Manager<GuideManager>
{
    /// <summary>Between two steps.</summary>
    public const float Pause = .2f;

    /// <summary>How long a goal is seen to rejoice at what has reached it.</summary>
    private const float TimeToRejoice = .4f;

    private Lesson? lesson;
    private Routine? teaching;

    /// <summary>Switches all lessons off.</summary>
    [RuntimeOnly]
    public bool hideGuide { get; set; }

    /// <summary>Whether a lesson is going on, also between two of its steps.</summary>
    public bool IsGuiding => lesson != null;

    /// <summary>Whether what it is about has ended, so that the lesson does, too.</summary>
    internal bool IsOver => lesson?.IsOver == true;

    /// <summary>Null between two steps.</summary>
    private GuideInGameController? guideView { get; set; }

    /// <summary>
    /// Begins a lesson, unless there is none for that level, or the player lacks the booster that it is about. One that still goes on is broken off.
    /// </summary>
    public void ShowGuide(GuideType type, int level)
    {
        ClearGuideUI();
        if (hideGuide || Lesson.TryFind(type, level) is not { } next
            || next.Steps.Exists(static step => step.Booster > 0 && MUserInfoManager.Instance.GetGoodsCount(step.Booster) < 1)
            || (next.Steps[0].Row.onlyOnce && (next.IsChallenge || !TryNote())))
        {
            return;
        }

        lesson = next;
        teaching = StartRoutine(Teach(next));
    }

    /// <summary>The player has done what the shown step asks for. While none is shown this changes nothing.</summary>
    public void NextGuide() => guideView.Alive()?.guideEnd();

    /// <summary>Whether the player may do something that belongs to no lesson, such as pausing the level.</summary>
    public bool CanInteractive() => lesson == null;

    /// <summary>Whether a tap on that cell counts.</summary>
    public bool CanInteractive(int2 cell) => lesson == null || guideView.Alive()?.Step.Cells.Contains(cell) == true;

    /// <summary>Whether that booster may be chosen.</summary>
    /// <param name="boosterId">Its goods' id.</param>
    public bool CanInteractive(int boosterId) => lesson == null || guideView.Alive()?.Step.Booster == boosterId;

    /// <summary>Whether something new in that cell would change what the lesson shows.</summary>
    public bool isBeenOccupied(int2 cell) => lesson?.IsDisturbedFrom(cell) == true;

    /// <summary>Breaks off the lesson that goes on.</summary>
    public void ClearGuideUI()
    {
        guideView.Alive()?.CloseWindowWithinUIMgr(true);
        teaching?.Stop();
    }

    /// <summary>Does what the lesson asks for, in the player's place.</summary>
    /// <returns>Whether there is one.</returns>
    public bool PlayAlone()
    {
        guideView.Alive()?.PlayAlone();
        return lesson != null;
    }

    protected override void InitImmediately() => hideGuide = ConfigurationController.Instance.hideGuide;

    private IEnumerator<Wait> Teach(Lesson taught)
    {
        BackEventManager.ForbidExit(this);
        try
        {
            foreach (var step in taught.Steps)
            {
                // Painting them takes longer than a frame.
                PageSupply.Order(step.Pictures.Select(static hole => hole.Frame));
                yield return Wait.Seconds(Pause);
                yield return Wait.Until(() => taught.IsOver || taught.IsBoardReady);
                if (taught.IsCollecting)
                {
                    yield return Wait.Until(() => taught.IsOver || !taught.IsCollecting);
                    yield return Wait.Seconds(TimeToRejoice);
                }

                yield return Wait.Until(() => taught.IsOver || !taught.IsCovered);
                if (taught.IsOver || !taught.IsTrue(step))
                {
                    yield break;
                }

                // There is only one dog.
                LevelStart.main?.levelTop.ShowDog(false);
                var showing = UIManager.Instance.OpenWindow("GuideInGame", UIWindowType.PopupTip, step);
                guideView = UIManager.Instance.GetOpenedWindow<GuideInGameController>();
                Report(step.Row.biShowID);
                yield return showing;
                guideView = null;
                if (showing.Answer is not true)
                {
                    yield break;
                }

                Report(step.Row.biCompleteID);
            }
        }
        finally
        {
            (lesson, guideView) = (null, null);
            LevelStart.main?.levelTop.ShowDog(true);
            BackEventManager.AllowExit(this);
        }
    }

    /// <returns>Whether it is the first one of its kind at the player's level.</returns>
    private static bool TryNote()
    {
        string key = string.Create(CultureInfo.InvariantCulture, $"postpositionbooster_{MUserInfoManager.Instance.GetLevel()}");
        bool isFirst = !PreferenceStore.Has(key);
        PreferenceStore.Set(key, 1);
        return isFirst;
    }

    private static void Report(int position)
    {
        if (position >= 0)
        {
            TessalyCommon.Instance.InvokeMatchBI((TessalyPos)position);
        }
    }
}
