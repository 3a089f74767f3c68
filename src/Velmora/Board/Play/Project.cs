using Ostrel.Hosting;
using Velmora.Board.Contents;
using Velmora.ClientCore.GameEvents;
using Velmora.ClientCore.Singletons;

namespace Velmora.Board.Play;

/// <summary>How things move on the board, and what it announces. Listeners stay until the level ends.</summary>
public sealed class Project : StageletBehaviourAssistant<Project>
{
    private static readonly PerGame<BoardEvents> Events = new(() => new BoardEvents());

    /// <summary>A hit takes its last layer, or something takes its place.</summary>
    public static Event<ISlotContent> onSlotContentPrepareToDestroy => Events.Value.PrepareToDestroy;

    /// <summary>Its end has begun a frame ago.</summary>
    public static Event<ISlotContent> onSlotContentDestroyed => Events.Value.Destroyed;

    /// <summary>The last piece that a goal needs has been collected.</summary>
    public static Event<ISlotContent> OnSingleTargetReached => Events.Value.SingleTargetReached;

    /// <summary>A blocker has spread, or has broken and left others.</summary>
    public static Listeners onSlotContentIncreate => Events.Value.Increase;

    /// <summary>The field stands, or new pieces have come.</summary>
    public static Listeners onSlotContentGenerated => Events.Value.Generated;

    /// <summary>A blast has reached a cell.</summary>
    public static Listeners onBlast => Events.Value.Blast;

    /// <summary>A special piece does its work.</summary>
    public static Event<ISlotContent> onSpecialWorks => Events.Value.SpecialWorks;

    public static Listeners onChipCrush => Events.Value.ChipCrush;

    public static Listeners onStartWaitingNextMove => Events.Value.StartWaiting;

    public static Listeners onLevelComplete => Events.Value.LevelComplete;

    public static Listeners onLevelEnd => Events.Value.LevelEnd;

    public static Listeners onLevelFailed => Events.Value.LevelFailed;

    public static Listeners onAllTargetsIsReached => Events.Value.AllTargetsReached;

    public static Listeners onScoreChanged => Events.Value.ScoreChanged;

    public static Listeners onReachedTheStar => Events.Value.StarReached;

    /// <summary>World units a second, and a second.</summary>
    public float chip_acceleration { get; } = 32;

    public float chip_max_velocity { get; } = 27;

    public float chip_start_velosity { get; } = 4.5f;

    /// <summary>The side of a cell in world units.</summary>
    public float slot_offset { get; } = .77f;

    /// <summary>How far a group spreads before it flies together.</summary>
    public float chip_mix_turnbig_time { get; } = .2f;

    /// <summary>How fast it spreads.</summary>
    public float chip_mix_turnbig_gap { get; } = 30;

    /// <summary>How long it flies.</summary>
    public float chip_mix_waiting_time { get; } = .32f;

    public static void ClearDelegates() => Events.Value = new BoardEvents();
}
