using Ostrel.Routines;
using Velmora.AppShell.Positions;
using Velmora.Events.WinStreak;

namespace Velmora.Decoration.LiveEvents;

/// <summary>The button of the win streak.</summary>
public sealed class BtnWinStreakController : EventButton
{
    protected override string ButtonName => "BtnWinStreek";

    protected override DateTime End => Streak.m_EndTime;

    protected override bool IsRunning => Streak.IsWinStreekActived();

    protected override bool IsEndDue => EventNotices.IsWinStreakCloseDue;

    private static WinStreekMgr Streak => WinStreekMgr.Instance;

    protected override void Finish() => Streak.DeActiveWinStreek();

    protected override IEnumerator<Wait> ShowEvent()
    {
        Streak.Report(OpsEventAction.PopMain, "room");
        return EventNotices.ShowWinStreak();
    }

    protected override IEnumerator<Wait> ShowEnd() => EventNotices.DoShowWinStreakClose();
}
