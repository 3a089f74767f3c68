using Velmora.Level.Session;

namespace Velmora.Level.Display;

/// <summary>The same goals as they are at one moment; nothing changes them afterwards.</summary>
public sealed class TargetPanelPreview : TargetPanel
{
    public PreviewType type;

    /// <summary>Leaves out what is done.</summary>
    public bool isOnlyMissing;

    protected override List<TargetCounter> EmitCounters(SessionInfo session)
    {
        var emitted = session.GetGoals().SelectMany(goal => goal.GetPreviewCounters(session, type)).ToList();
        foreach (var done in emitted.Where(counter => isOnlyMissing && counter.complete).ToArray())
        {
            emitted.Remove(done);
            done.Node.Destroy();
        }

        return emitted;
    }
}
