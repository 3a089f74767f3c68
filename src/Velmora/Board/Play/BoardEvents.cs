using Velmora.Board.Contents;
using Velmora.ClientCore.GameEvents;

namespace Velmora.Board.Play;

/// <summary>Those who listen to a level; see <see cref="Project"/>.</summary>
internal sealed class BoardEvents
{
    public Event<ISlotContent> PrepareToDestroy { get; } = new();

    public Event<ISlotContent> Destroyed { get; } = new();

    public Event<ISlotContent> SingleTargetReached { get; } = new();

    public Event Increase { get; } = new();

    public Event Generated { get; } = new();

    public Event Blast { get; } = new();

    public Event<ISlotContent> SpecialWorks { get; } = new();

    public Event ChipCrush { get; } = new();

    public Event StartWaiting { get; } = new();

    public Event LevelComplete { get; } = new();

    public Event LevelEnd { get; } = new();

    public Event LevelFailed { get; } = new();

    public Event AllTargetsReached { get; } = new();

    public Event ScoreChanged { get; } = new();

    public Event StarReached { get; } = new();
}
