using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.Timing;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Announcements;
using Velmora.ClientCore.Announcements.Events;
using Velmora.Decoration.Rooms;
using Velmora.Events.Activities;
using Velmora.Events.WinStreak;

namespace Velmora.Decoration.LiveEvents;

/// <summary>Learns at home which events there are, and tells the player one after the other what is new, as soon as he has time for it.</summary>
public sealed class HomeEvents : StageletBehaviour, IUiElement, IEventHandler<LoginEvent>
{
    /// <summary>So long nothing else may have claimed the player.</summary>
    private const float TimeToSettle = .8f;

    private Scenode controls = null!;
    private Scenode choice = null!;
    private RoomView room = null!;

    /// <summary>The player sees the room and stays there, and neither a window nor a talk nor a choice of furniture is open.</summary>
    private bool IsIdle =>
        !GameBase.Instance.IsSwitching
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
    }

    protected override void OnDestroy() => EventManager.Instance.Unsubscribe(this);

    /// <summary>Also when the player comes back from the list of chapters.</summary>
    protected override void OnEnable()
    {
        WinStreekMgr.Instance.updateCountWhenExcepQuit();
        Ask();
        StartRoutine(TellNews());
    }

    private static void Ask() => ActivityRequest.Instance.RequestActivityInfosFromServer(static () => { });

    private IEnumerator<Wait> TellNews()
    {
        while (true)
        {
            for (float idle = 0; idle < TimeToSettle; idle = IsIdle ? idle + Clock.Step : 0)
            {
                yield return Wait.Frame;
            }

            if (EventNotices.TryGetNext() is { } notice)
            {
                yield return Wait.For(notice);
            }

            yield return Wait.Frame;
        }
    }
}
