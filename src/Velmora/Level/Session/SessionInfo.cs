using Ostrel.Scenes;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.Board.Play;
using Velmora.ClientCore.GameEvents;
using Velmora.ClientCore.Geometry;
using Velmora.Events.Levels;
using Velmora.Level.Boosters;
using Velmora.Level.Goals;
using Velmora.Level.Guide;
using Velmora.Level.Rules;
using Velmora.Pieces.Reactions;

namespace Velmora.Level.Session;

/// <summary>The level that is being played: its own copy of the design, its rule, goals, moves and score.</summary>
public sealed class SessionInfo : BoardState
{
    /// <summary>From so many moves on the dog is afraid.</summary>
    private const int FewMoves = 5;

    private LevelRule? _rule;
    private bool _isCompleteTarget;

    /// <summary>Its rule has been made and all pieces have colours when this returns.</summary>
    public SessionInfo(LevelDesign levelDesign)
        : base(levelDesign.Clone())
    {
        design.movesCount += LevelHelper.Instance.ExtraMove;
        LevelHelper.Instance.ExtraMove = 0;
        Bake(colorGeneration: true);
    }

    /// <summary>Null until the first level has begun; afterwards the last one.</summary>
    public static new SessionInfo current
    {
        get => (SessionInfo)BoardState.current;
        set => BoardState.current = value;
    }

    public int level => design.number;

    /// <summary>The player's level that it is played for.</summary>
    public PlayedLevel played { get; } = PlayedLevel.GetNext();

    /// <summary>Null once the session has been quit.</summary>
    [Living]
    public LevelRule rule
    {
        get => _rule.Alive()!;
        set => _rule = value;
    }

    public List<ILevelGoal> goals { get; } = [];

    /// <summary>What this level does after each move, besides what its pieces do.</summary>
    public List<IReactionProvider> reactions { get; } = [];

    /// <summary>Boosters that wait to be used on the board.</summary>
    public List<IBooster> mBooster { get; } = [];

    /// <summary>Boosters that are held back until the next move.</summary>
    public List<IBooster> mSecondBooster { get; } = [];

    /// <summary>Whether boosters were chosen before the level.</summary>
    public bool boosterSelected { get; set; }

    public override bool isHeld => rule is not { shuffling: false, combinating: false };

    public override bool isBonus => rule.GetMode() == PlayingMode.Bonus;

    public override string slotRenderer => rule.slotRenderer;

    public int score { get; private set; }

    /// <summary>As last announced.</summary>
    public int starCount { get; private set; }

    public int GetScore() => score;

    public List<ILevelGoal> GetGoals() => goals;

    public List<IReactionProvider> GetReactions() => reactions;

    public void AddReaction(IReactionProvider provider) => reactions.Add(provider);

    public int GetMovesCount() => rule.RemainMoves;

    public bool OutOfLimit() => rule.RemainMoves < 1;

    public int GetStarCount() => score >= design.thirdStarScore ? 3
        : score >= design.secondStarScore ? 2
        : score >= design.firstStarScore ? 1
        : 0;

    /// <summary>Whether all goals are met; once true it stays so.</summary>
    public bool IsCompleteTarget()
    {
        if (!_isCompleteTarget)
        {
            foreach (var goal in goals)
            {
                if (!goal.IsComplete())
                {
                    return false;
                }
            }

            _isCompleteTarget = true;
        }

        return true;
    }

    /// <summary>Whether what the player has collected still flies to the goals.</summary>
    public bool IsCollecting() => goals.Exists(static goal => goal.IsAwaiting());

    /// <summary>Whether the first goal of that kind is met.</summary>
    public bool IsCompleteTarget<T>()
        where T : ILevelGoal => _isCompleteTarget || (goals.Exists(static goal => goal is T && goal.IsComplete()));

    public bool IsLevelGoal<T>()
        where T : ILevelGoal => goals.Exists(static goal => goal.GetType() == typeof(T));

    /// <summary>How many pieces a collection goal still needs.</summary>
    public int LevelGoalRemainCollectCount(string goalName) =>
        goals.Find(goal => goal.info.prefabName == goalName) is CollectionGoal goal ? goal.totalCount - goal.collectCount : 0;

    /// <returns>Whether there was a move left.</returns>
    public bool BurnMove()
    {
        if (rule.RemainMoves < 1)
        {
            return false;
        }

        rule.RemainMoves--;
        if (rule.RemainMoves <= FewMoves && rule.GetMode() is not (PlayingMode.Bonus or PlayingMode.YouWin))
        {
            EventManager.Fire(EventManagerType.DogAnimationChange, DogAnimation.fear);
        }

        rule.UsedMoves++;
        EventManager.Fire(EventManagerType.MoveCountChange);
        return true;
    }

    public void AddMove()
    {
        rule.RemainMoves++;
        EventManager.Fire(EventManagerType.MoveCountChange);
    }

    public override bool IsReserved(int2 cell) => GuideManager.Instance.isBeenOccupied(cell);

    public override void AddScorePoint(int count)
    {
        score += count;
        Project.onScoreChanged.Call();
        int stars = GetStarCount();
        if (stars != starCount)
        {
            starCount = stars;
            Project.onReachedTheStar.Call();
        }
    }

    public void ReachTheThiedStar() => score = design.thirdStarScore;

    /// <summary>Makes the goals, so that they see every piece come.</summary>
    public override void OnFieldPlaced(Scenode field)
    {
        foreach (var info in design.goals)
        {
            if (Content.Emit<ILevelGoal>(info.prefabName, ContentType.Goal, field) is { } goal)
            {
                goal.SetInfo(info, this);
                goals.Add(goal);
            }
            else
            {
                LevelRule.MatchLogError("no goal:{0}", info.prefabName);
            }
        }
    }

    private void Bake(bool colorGeneration)
    {
        rule = LevelRule.Create();
        int moves = design.movesCount;
        (rule.TotalMoves, rule.RemainMoves, rule.UsedMoves) = (moves, moves, 0);
        if (colorGeneration)
        {
            FirstColours.Give(this);
        }
    }
}
