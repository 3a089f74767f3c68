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
using Velmora.Decoration.Greetings;
using Velmora.Decoration.Rooms;
using Velmora.Events.Activities;
using Velmora.Events.WinStreak;

namespace Velmora.Decoration.LiveEvents;

/// <summary>Learns at home which events there are, and greets the player with one thing after the other that is due, as soon as he has time for it.</summary>
public sealed class HomeEvents : StageletBehaviour, IUiElement, IEventHandler<LoginEvent>
{
    /// <summary>So long nothing else may have claimed the player.</summary>
    private const float TimeToSettle = .8f;

    /// <summary>Who comes back to the game first finds it as he left it.</summary>
    private const float TimeAfterReturn = 2;

    private Scenode controls = null!;
    private Scenode choice = null!;
    private RoomView room = null!;
    private double returnTime = double.NegativeInfinity;

    /// <summary>The player sees the room and stays there, and neither a window nor a talk nor a choice of furniture is open.</summary>
    private bool IsIdle =>
        !Pointer.IsDown
        && Clock.Now >= returnTime + TimeAfterReturn - TimeToSettle
        && !GameBase.Instance.IsSwitching
        && !UIManager.Instance.hasPopupShowTop()
        && controls.IsActive
        && !choice.IsActive
        && (room.Room == null || room.IsReady);

    /// <summary>The server answers from now on.</summary>
    public void OnNotify(LoginEvent message) => Ask();

    protected override void OnCreate()
    {
        controls = Node.Find("TitleBar");
        choice = Node.Find("Bottom/SpriteSelect/SelectUI");
        room = Node.Get<RoomView>("Room");
        EventManager.Instance.Subscribe(this);
        GamePauseManager.Instance.Returned.Add(Resume);
    }

    protected override void OnDestroy()
    {
        EventManager.Instance.Unsubscribe(this);
        GamePauseManager.Instance.Alive()?.Returned.Remove(Resume);
    }

    /// <summary>Also when the player comes back from the list of chapters.</summary>
    protected override void OnEnable()
    {
        WinStreekMgr.Instance.updateCountWhenExcepQuit();
        Ask();
        TessalyPopup.Instance.CheckPopupEvents(new TessalyPosData { m_Pos = TessalyPos.EnterIntoMainScene });
        StartRoutine(TellNews());
    }

    private static void Ask() => ActivityRequest.Instance.RequestActivityInfosFromServer(static () => { });

    /// <summary>A tour without its visitor is over.</summary>
    private void Resume(float seconds)
    {
        returnTime = Clock.Now;
        Ask();
        UIManager.Instance.CloseWindow(nameof(PopName.UIShowHousePanel), destroy: true);
        TessalyPopup.Instance.CheckPopupEvents(new TessalyPosData { m_Pos = TessalyPos.GameResumeFromBackground, m_Params = [seconds] });
    }

    private IEnumerator<Wait> TellNews()
    {
        while (true)
        {
            for (float idle = 0; idle < TimeToSettle; idle = IsIdle ? idle + Clock.Step : 0)
            {
                yield return Wait.Frame;
            }

            if (TessalyPopup.Instance.TryGetNext() is { } popup)
            {
                yield return Wait.For(popup);
            }

            yield return Wait.Frame;
        }
    }
}
