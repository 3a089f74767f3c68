using Ostrel.Input;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.Timing;
using Velmora.AppShell.Leaving;
using Velmora.AppShell.Positions;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Announcements;
using Velmora.ClientCore.Announcements.Events;
using Velmora.Decoration.Chapters;
using Velmora.Decoration.Greetings;
using Velmora.Decoration.Home;
using Velmora.Economy.Shop;
using Velmora.Events.Activities;
using Velmora.Events.WinStreak;

namespace Velmora.Decoration.LiveEvents;

/// <summary>
/// Learns at home which events there are, and shows the player one thing after the other that is due, as soon as he has time for it: what a letter
/// has brought, then purchases, then letters, then all else.
/// </summary>
public sealed class HomeEvents : StageletBehaviour, IUiElement, IAwayNotice, IEventHandler<LoginEvent>
{
    /// <summary>So long nothing else may have claimed the player.</summary>
    private const float TimeToSettle = .8f;

    /// <summary>Who comes back to the game first finds it as he left it.</summary>
    private const float TimeAfterReturn = 2;

    private UIMainController home = null!;
    private HomeMail mail = null!;
    private double returnTime = double.NegativeInfinity;

    /// <summary>The player stays at home, and neither a talk nor a window nor a choice of furniture is open.</summary>
    private bool IsIdle =>
        !Pointer.IsDown
        && Clock.Now >= returnTime + TimeAfterReturn - TimeToSettle
        && !GameBase.Instance.IsSwitching
        && !UIManager.Instance.hasPopupShowTop()
        && home.IsQuiet;

    /// <summary>The server answers from now on.</summary>
    public void OnNotify(LoginEvent message) => Ask();

    /// <summary>Who comes back to the list of chapters is told when he goes home.</summary>
    public void OnAway(bool isAway)
    {
        if (!isAway && Node.IsActive)
        {
            StartRoutine(LookForStreak());
        }
    }

    protected override void OnCreate()
    {
        mail = Node.Get<HomeMail>();
        EventManager.Instance.Subscribe(this);
        GamePauseManager.Instance.Returned.Add(Resume);
    }

    /// <summary>By now the window has its class.</summary>
    protected override void OnStart() => home = Node.Get<UIMainController>();

    protected override void OnDestroy()
    {
        EventManager.Instance.Unsubscribe(this);
        GamePauseManager.Instance.Alive()?.Returned.Remove(Resume);
    }

    /// <summary>Also when the player comes back from the list of chapters.</summary>
    protected override void OnEnable()
    {
        WinStreekMgr.Instance.updateCountWhenExcepQuit();
        TessalyPopup.Instance.CheckPopupEvents(new TessalyPosData { m_Pos = TessalyPos.EnterIntoMainScene });
        Ask();
        StartRoutine(TellNews());
    }

    /// <summary>What the server answers is news for who has just come home, even if it takes a while.</summary>
    private static void Ask() => ActivityRequest.Instance.RequestActivityInfosFromServer(TessalyPopup.Instance.CheckEvents);

    /// <summary>A streak may have begun or ended while the player was away. If he is busy by now, he hears of it when he comes home next.</summary>
    private static IEnumerator<Wait> LookForStreak()
    {
        yield return Wait.Seconds(TimeAfterReturn);
        if (!UIManager.Instance.hasPopupShowTop())
        {
            TessalyPopup.Instance.CheckStreak();
        }
    }

    /// <summary>The tour that a player has asked for is over when he has been elsewhere.</summary>
    private void Resume(float seconds)
    {
        returnTime = Clock.Now;
        ActivityRequest.Instance.RequestActivityInfosFromServer(static () => { });
        if (GlobalData.Instance.IsBtnShowHouse)
        {
            Global.DoShowHouseStop();
        }

        TessalyPopup.Instance.CheckPopupEvents(new TessalyPosData { m_Pos = TessalyPos.GameResumeFromBackground, m_Params = [seconds] });
    }

    private IEnumerator<Wait> TellNews()
    {
        for (float idle = 0; ; idle = IsIdle ? idle + Clock.Step : 0)
        {
            var next = idle > 0 ? mail.TryGetGifts() : null;
            if (idle >= TimeToSettle)
            {
                next ??= PurchaseProcess.BringWhatHasArrived() ? null : mail.TryGetLetter() ?? TessalyPopup.Instance.TryGetNext();
                idle = 0;
            }

            if (next != null)
            {
                yield return Wait.For(next);
            }

            yield return Wait.Frame;
        }
    }
}
