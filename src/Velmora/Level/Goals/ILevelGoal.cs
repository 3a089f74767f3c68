using System.Globalization;
using Ostrel.Scenes;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.ClientCore.GameEvents;
using Velmora.Level.Display;
using Velmora.Level.Rules;
using Velmora.Level.Session;

namespace Velmora.Level.Goals;

/// <summary>
/// What a level asks for. It counts the pieces that concern it when they go; its counters change when the collected piece has
/// reached them.
/// </summary>
public abstract class ILevelGoal : ILiveContent
{
    private readonly List<TargetCounter> counters = [];

    public LevelGoalInfo info { get; private set; } = null!;

    public abstract bool IsComplete();

    /// <summary>Whether collected pieces are still on their way to a counter.</summary>
    public abstract bool IsAwaiting();

    /// <summary>Called when it has been made, before any piece stands.</summary>
    public virtual void SetInfo(LevelGoalInfo info, SessionInfo session) => this.info = info;

    /// <summary>New counters for it.</summary>
    /// <param name="session">The session that it belongs to.</param>
    /// <param name="isTarget">Whether collected pieces fly to them.</param>
    public abstract List<TargetCounter> GetCurrentCounters(SessionInfo session, bool isTarget);

    /// <summary>New counters that tell about this moment, and don't change any more.</summary>
    public List<TargetCounter> GetPreviewCounters(SessionInfo session, PreviewType type)
    {
        var previews = GetCurrentCounters(session, isTarget: false);
        foreach (var counter in previews)
        {
            counter.isStill = true;
            if (type == PreviewType.Complete)
            {
                counter.Complete();
            }
            else if (type == PreviewType.Target)
            {
                counter.ShowValue(GetTotal(counter).ToString(CultureInfo.InvariantCulture));
            }
            else
            {
                ShowValue(counter);
            }
        }

        return previews;
    }

    public abstract void ShowValue(TargetCounter counter);

    /// <summary>What a counter of it showed at the start.</summary>
    protected abstract int GetTotal(TargetCounter counter);

    /// <summary>How much it helps to clear a cell.</summary>
    public abstract int GetAssess(Slot slot);

    /// <summary>What it asks for, for the report about the level.</summary>
    public abstract string GetInfo();

    /// <summary>How far it has come, for the same report.</summary>
    public abstract string GetProgressInfo(int move);

    /// <summary>Keeps a counter up to date.</summary>
    public void SubsribeToUpdate(TargetCounter counter) => counters.Add(counter);

    public void ForceUpdateCounters() => Control();

    /// <summary>Shows how things stand on all counters.</summary>
    protected void Control()
    {
        counters.RemoveAll(static counter => !counter.IsAlive());
        foreach (var counter in counters)
        {
            if (!counter.complete)
            {
                ShowValue(counter);
            }
        }
    }

    /// <summary>The last piece has arrived.</summary>
    protected static void Finish(TargetCounter counter)
    {
        if (!counter.isStill)
        {
            EventManager.Fire(EventManagerType.DogAnimationChange, DogAnimation.smile);
        }

        counter.Complete();
    }

    /// <summary>Called when the piece has been counted.</summary>
    protected static void NoteCollected(ISlotContent piece)
    {
        LevelHelper.Instance.checkInvialeMove();
        if (piece.hitReason == HitReason.BombExplosion)
        {
            SessionInfo.current.rule.biEventMatch.MatchLevel.TotalBoostTarget++;
        }

        if (SessionInfo.current.IsCompleteTarget())
        {
            LevelRule.TakeReward();
        }
    }
}
