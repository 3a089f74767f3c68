/*
 * Feeds the win streak's state from the shared manager to the base class, which checks it every
 * frame and picks the notice a click opens.
 */
using Ostrel.Routines;
using Velmora.Events.WinStreak;

namespace Velmora.Decoration.LiveEvents;

/// <summary>The button of the win streak.</summary>
public sealed class BtnWinStreakController : EventButton
{
    protected override string ButtonName => "BtnWinStreek";

    protected override DateTime End => Streak.m_EndTime;

    protected override bool IsRunning => Streak.IsWinStreekActived();

    /// <summary>
    /// Takes precedence over a running streak: a click then opens ShowEnd, not ShowEvent.
    /// </summary>
    protected override bool IsEndDue => EventNotices.IsWinStreakCloseDue;

    private static WinStreekMgr Streak => WinStreekMgr.Instance;

    protected override void Finish() => Streak.DeActiveWinStreek();

    /// <summary>
    /// Ends without a window if the streak is no longer active.
    /// </summary>
    protected override IEnumerator<Wait> ShowEvent() => EventNotices.ShowWinStreak("room");

    protected override IEnumerator<Wait> ShowEnd() => EventNotices.DoShowWinStreakClose();
}
