using System.Globalization;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.Level.Display;
using Velmora.Level.Session;

namespace Velmora.Level.Goals;

/// <summary>Asks for so many pieces of one kind.</summary>
public abstract class CountingGoal : ILevelGoal
{
    private TargetCounter? _counter;

    /// <summary>How many collected pieces haven't reached the counter yet.</summary>
    private int flying;

    /// <summary>The name of the counter's template.</summary>
    public string counter = "TargetCounter";

    public int totalCount { get; private set; }

    public int collectCount { get; private set; }

    /// <summary>How many are still to be collected.</summary>
    public int count => totalCount - collectCount;

    public override void SetInfo(LevelGoalInfo info, SessionInfo session)
    {
        base.SetInfo(info, session);
        totalCount = info["count"].Int;
    }

    public override bool IsComplete() => count <= 0;

    public override bool IsAwaiting() => flying > 0;

    public override List<TargetCounter> GetCurrentCounters(SessionInfo session, bool isTarget)
    {
        var created = TargetCounters.Create<TargetCounter>(counter, this);
        if (isTarget)
        {
            _counter = created;
        }

        return created == null ? [] : [created];
    }

    public override void ShowValue(TargetCounter counter)
    {
        int left = CountLeft() + flying;
        if (left < 1)
        {
            Finish(counter);
        }
        else
        {
            counter.ShowValue(left.ToString(CultureInfo.InvariantCulture));
        }
    }

    public override string GetInfo() => string.Create(CultureInfo.InvariantCulture, $"{{{info.goalId}:{count}}}");

    public override string GetProgressInfo(int move) =>
        string.Create(CultureInfo.InvariantCulture, $$"""{"id":{{info.goalId}},"count":{{collectCount}},"move":{{move}}}""");

    protected override int GetTotal(TargetCounter counter) => totalCount;

    /// <summary>What the counters show when everything has arrived.</summary>
    protected virtual int CountLeft() => count;

    /// <summary>Counts a piece at once; its picture flies to the counter.</summary>
    protected void Collect(ISlotContent piece)
    {
        collectCount++;
        NoteCollected(piece);
        flying++;
        CollectionEffect.Start(piece, _counter, () =>
        {
            flying--;
            Control();
        });
    }
}
