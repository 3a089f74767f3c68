using System.Globalization;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.Board.Play;
using Velmora.Level.Display;
using Velmora.Pieces.Effects;
using Velmora.Pieces.Traits;

namespace Velmora.Level.Goals;

/// <summary>Collect pieces of one kind: so many, or all that there are.</summary>
public sealed class CollectionGoal : ILevelGoal
{
    private TargetCounter? _counter;
    private int whenFinish;

    /// <summary>The name of the counter's template.</summary>
    public string counter = "TargetCounter";

    /// <summary>The name of the template of the pieces that count.</summary>
    public string target = "";

    /// <summary>Count what lies on the board, not a fixed number.</summary>
    public bool toDestroyAllTargets;

    public int totalCount { get; private set; }

    public int collectCount { get; private set; }

    /// <summary>How many are still to be collected.</summary>
    public int count { get; private set; }

    public override void SetInfo(LevelGoalInfo info, SessionInfo session)
    {
        base.SetInfo(info, session);
        count = totalCount = info["count"].Int;
        Project.onSlotContentPrepareToDestroy.AddListener(OnSlotContentPrepareToDestroy);
        Project.onSlotContentIncreate.AddListener(Control);
    }

    public override bool IsComplete() => toDestroyAllTargets ? CountLeft() == 0 : count <= 0;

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
        int left = toDestroyAllTargets ? CountLeft() : count;
        if (left < 1)
        {
            Finish(counter);
        }
        else
        {
            counter.ShowValue(left.ToString(CultureInfo.InvariantCulture));
        }
    }

    public override int GetAssess(Slot slot) => slot.GetCurrentContent() is IDestroyable && slot.Content().Any(IsTarget) ? 3 : 0;

    /// <summary>Whether a piece is of the kind that counts: pieces made from a template bear its name.</summary>
    public bool IsTarget(ISlotContent piece) => piece.Node.Name == target;

    public override string GetInfo() => string.Create(CultureInfo.InvariantCulture, $"{{{info.goalId}:{count}}}");

    public override string GetProgressInfo(int move)
    {
        if (collectCount >= totalCount && whenFinish == 0)
        {
            whenFinish = move;
        }

        return string.Create(
            CultureInfo.InvariantCulture,
            $$"""{"id":{{info.goalId}},"count":{{collectCount}},"move":{{(whenFinish > 0 ? whenFinish : move)}}}""");
    }

    private int CountLeft() => ILiveContent.Count<ISlotContent>(piece => IsTarget(piece) && !piece.destroying);

    private void OnSlotContentPrepareToDestroy(ISlotContent piece)
    {
        if (!IsTarget(piece) || (!toDestroyAllTargets && count < 1))
        {
            return;
        }

        count--;
        collectCount++;
        NoteCollected(piece);
        CollectionFlight.Start(piece, _counter, Control);
    }
}
