using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.Board.Play;
using Velmora.Board.Traits;
using Velmora.Economy.Wallet;
using Velmora.Level.Session;
using Velmora.Pieces.Blockers;

namespace Velmora.Level.Goals;

/// <summary>Collect pieces of one kind: so many, or all that there are.</summary>
public sealed class CollectionGoal : CountingGoal
{
    /// <summary>A broken pile of glasses brings so many at most.</summary>
    private const int BubblesAPile = 9;

    /// <summary>The name of the template of the pieces that count.</summary>
    private string target = "";

    private int whenFinish;

    /// <summary>Count what lies on the board, not a fixed number.</summary>
    public bool toDestroyAllTargets;

    /// <summary>Whether one more still counts.</summary>
    private bool isOpen => toDestroyAllTargets || count > 0;

    public override void SetInfo(LevelGoalInfo info, SessionInfo session)
    {
        base.SetInfo(info, session);
        target = StoreManager.Instance.GetMatchElementById(info.goalId)?.prefabName ?? "";
        Project.onSlotContentPrepareToDestroy.Add(OnSlotContentPrepareToDestroy);
        Project.onSlotContentIncreate.Add(Control);
    }

    public override void OnKill()
    {
        Project.onSlotContentPrepareToDestroy.Remove(OnSlotContentPrepareToDestroy);
        Project.onSlotContentIncreate.Remove(Control);
    }

    public override bool IsComplete() => CountLeft() <= 0;

    public override int GetAssess(Slot slot) => isOpen
        && slot.GetCurrentContent() is { } shown && (IsSource(shown) || (shown is IDestroyable && slot.Content().Any(IsTarget))) ? 3 : 0;

    public override string GetProgressInfo(int move)
    {
        if (collectCount >= totalCount && whenFinish == 0)
        {
            whenFinish = move;
        }

        return base.GetProgressInfo(whenFinish > 0 ? whenFinish : move);
    }

    protected override int CountLeft() =>
        toDestroyAllTargets ? ILiveContent.Count<ISlotContent>(piece => IsTarget(piece) && !piece.destroying) + CountToCome() : count;

    /// <summary>The bubbles in those piles of glasses that the level still wants to see broken.</summary>
    private int CountToCome() => target == nameof(Bubble) ? BubblesAPile * SessionInfo.current.LevelGoalRemainCollectCount("GlassPileGoal") : 0;

    /// <summary>Whether a hit on it brings more of the pieces that count.</summary>
    private bool IsSource(ISlotContent piece) => target == nameof(Bubble) && piece is GlassPile or BubbleFishTriggerChip { isSpent: false };

    /// <summary>Pieces made from a template bear its name.</summary>
    private bool IsTarget(ISlotContent piece) => piece.Node.Name == target;

    private void OnSlotContentPrepareToDestroy(ISlotContent piece)
    {
        if (isOpen && IsTarget(piece))
        {
            Collect(piece);
            if (IsComplete())
            {
                Project.OnSingleTargetReached.Call(piece);
            }
        }
    }
}
