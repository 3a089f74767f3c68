using Velmora.Level.Session;

namespace Velmora.Level.Display;

/// <summary>The same goals as they are at one moment; nothing changes them afterwards.</summary>
public sealed class TargetPanelPreview : TargetPanel
{
    public PreviewType type;

    protected override List<TargetCounter> EmitCounters(SessionInfo session) =>
        [.. session.GetGoals().SelectMany(goal => goal.GetPreviewCounters(session, type))];
}
