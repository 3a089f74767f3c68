/*
 * Gathers the listener lists of a level in one object; each list is made with it and can't be
 * swapped, so a new instance begins with empty lists and subscribers must register again. Lists
 * typed with ISlotContent hand over a piece, the plain Listeners are called without one.
 */
using Ostrel.Hosting;
using Velmora.Board.Contents;
using Velmora.ClientCore.GameEvents;

namespace Velmora.Board.Play;

/// <summary>Those who listen to a level; see <see cref="Project"/>.</summary>
internal sealed class BoardEvents
{
    public Event<ISlotContent> PrepareToDestroy { get; } = new();

    public Event<ISlotContent> Destroyed { get; } = new();

    public Event<ISlotContent> SingleTargetReached { get; } = new();

    public Listeners Increase { get; } = new();

    public Listeners Generated { get; } = new();

    public Listeners Blast { get; } = new();

    public Event<ISlotContent> SpecialWorks { get; } = new();

    public Listeners ChipCrush { get; } = new();

    public Listeners StartWaiting { get; } = new();

    public Listeners LevelComplete { get; } = new();

    public Listeners LevelEnd { get; } = new();

    public Listeners LevelFailed { get; } = new();

    public Listeners AllTargetsReached { get; } = new();

    public Listeners ScoreChanged { get; } = new();

    public Listeners StarReached { get; } = new();
}
