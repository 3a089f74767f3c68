using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.ClientCore.Utilities;
using Velmora.Events.Activities;

namespace Velmora.Decoration.LiveEvents;

/// <summary>Shows the button of an event while that runs, with the time that is left, and until the player has been told that it is over.</summary>
public abstract class EventButton : StageletBehaviour, IUiElement, IEveryFrame
{
    private Scenode button = null!;
    private TimeLeft time = null!;
    private Routine? window;

    /// <summary>The button's name in the home screen's template.</summary>
    protected abstract string ButtonName { get; }

    protected abstract DateTime End { get; }

    protected abstract bool IsRunning { get; }

    protected abstract bool IsEndDue { get; }

    public void EveryFrame()
    {
        if (IsRunning && CommonUtil.IsActivityEndZone(End))
        {
            Finish();
        }

        // The next run may be known already, or have begun, while the player hasn't heard of the end of this one.
        bool isEndDue = IsEndDue;
        button.SetActive(IsRunning || isEndDue);
        if (button.IsActiveSelf)
        {
            time.ShowUntil(isEndDue ? DateTime.UnixEpoch : End);
        }
    }

    protected override void OnCreate()
    {
        button = Node.Find(ButtonName);
        time = new TimeLeft(button.Get<Label>("Time/TimeValue"));
        button.Get<Button>().Clicked.Add(Open);
    }

    /// <summary>Its time has just run out.</summary>
    protected abstract void Finish();

    /// <summary>Opens its window, and does what the player wants from there.</summary>
    protected abstract IEnumerator<Wait> ShowEvent();

    /// <summary>Tells that it is over.</summary>
    protected abstract IEnumerator<Wait> ShowEnd();

    private void Open()
    {
        if (window is not { IsRunning: true })
        {
            window = StartRoutine(IsEndDue ? ShowEnd() : ShowEvent());
        }
    }
}
