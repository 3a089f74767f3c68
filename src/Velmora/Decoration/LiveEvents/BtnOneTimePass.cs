using Ostrel.Routines;
using Velmora.Events.MedalPass;

namespace Velmora.Decoration.LiveEvents;

/// <summary>The button of the medal pass.</summary>
public sealed class BtnOneTimePass : EventButton
{
    protected override string ButtonName => "BtnOnePass";

    protected override DateTime End => Pass.m_EndTime;

    protected override bool IsRunning => Pass.isActiveStart();

    /// <summary>Who has no medals hears only here that it is over.</summary>
    protected override bool IsEndDue => EventNotices.IsOneTimePassCloseDue || Pass.needShowEndPanel();

    private static OneTimePassMgr Pass => OneTimePassMgr.Instance;

    protected override void Finish() => Pass.DisActive();

    protected override IEnumerator<Wait> ShowEvent() => EventNotices.DoShowOneTimePassOpen(isAuto: false);

    protected override IEnumerator<Wait> ShowEnd() => EventNotices.DoShowOneTimePassClose();
}
