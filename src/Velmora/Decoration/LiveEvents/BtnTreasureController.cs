using Ostrel.Scenes;
using Ostrel.Timing;
using Ostrel.UI;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Widgets;
using Velmora.ClientCore.GameEvents;
using Velmora.ClientCore.Timing;
using Velmora.Economy.Wallet;
using Velmora.Events.ChestChallenge;

namespace Velmora.Decoration.LiveEvents;

/// <summary>The button of the daily chests: how long the player has to wait for new ones. A dot tells that they are there, or that he has earned one.</summary>
public sealed class BtnTreasureController : StageletBehaviour, IUiElement, IEveryFrame, IAwayNotice
{
    private Scenode button = null!;
    private WidePlace place = null!;
    private WidePlace plan = null!;
    private WidePlace film = null!;
    private Scenode dot = null!;
    private Label label = null!;
    private int lastLevel;
    private long shownSeconds;

    private static GameTreasureMgr Task => GameTreasureMgr.Instance;

    /// <summary>It is for those who have won all levels, and for those who have begun a task.</summary>
    private bool IsOffered => Task.IsOpenTreasureTask() || MUserInfoManager.Instance.GetLevel() > lastLevel;

    public void EveryFrame()
    {
        button.SetActive(IsOffered);
        if (!button.IsActiveSelf)
        {
            return;
        }

        Place();
        long seconds = Task.isCountDownShow() ? (long)(Clock.LocalNow.Date.AddDays(1) - Clock.LocalNow).TotalSeconds : 0;
        dot.SetActive(seconds == 0 && !Task.m_TreasureInfo.isShowRedPoint);
        if (seconds != shownSeconds)
        {
            shownSeconds = seconds;
            label.Node.Parent!.SetActive(seconds > 0);
            label.Text = TimeSpanExtensions.GetTimeStringByHourMinSec(seconds);
            if (seconds == 0)
            {
                EventManager.Fire(EventManagerType.ShowTreasureTimer, false);
            }
        }
    }

    public void OnAway(bool isAway)
    {
        if (!isAway && Node.IsActive)
        {
            Report(null);
        }
    }

    protected override void OnCreate()
    {
        lastLevel = StoreManager.Instance.getLastGameConfig()?.levelMax ?? int.MaxValue;
        button = Node.Find("BtnChest");
        (place, plan, film) = (button.Get<WidePlace>(), Node.Get<WidePlace>("BtnBluePrint"), Node.Get<WidePlace>("BtnShowHouse"));
        dot = button.Find("Dot");
        label = button.Get<Label>("Time/TimeValue");
        button.Get<Button>().Clicked.Add(ClickBtn);
        EventManager.Subscribe(EventManagerType.ShowTreasureTimer, Report);
        Report(null);
    }

    protected override void OnDestroy() => EventManager.Unsubscribe(EventManagerType.ShowTreasureTimer, Report);

    /// <summary>The player sees the button anew.</summary>
    private void Report(object? isFinished)
    {
        if (IsOffered)
        {
            Task.Report(OpsEventAction.ShowIcon, "room", isAuto: true);
        }
    }

    /// <summary>In a wide window all stand in one row: the plan, in a finished room film and share, and then this one.</summary>
    private void Place()
    {
        int before = film.Node.IsActiveSelf ? 3 : 1;
        var centre = plan.Centre + (film.Centre - plan.Centre) * before;
        if (place.Centre != centre)
        {
            place.Centre = centre;
            place.Set(UiCanvas.IsWide(Rect.Size));
        }
    }

    private static void ClickBtn()
    {
        Task.Report(OpsEventAction.PopMain, "room");
        Task.showTreasurePanel();
    }
}
