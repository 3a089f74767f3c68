/*
 * Flies a copy of each collected tile to the counter of its kind. Collect asks the counter with
 * TryAwait and starts one Fly routine per icon, which borrows a tile from the board, moves it,
 * gives it back and only then counts it. When that leaves all counters complete, the same routine
 * runs Cheer, which makes the tiles hop and begins the counters anew. The Board has to sit on the
 * same node, where OnStart fetches it.
 */
using System.Numerics;
using Ostrel.Animation;
using Ostrel.Drawing;
using Ostrel.Effects;
using Ostrel.Figures;
using Ostrel.Input;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.Timing;
using Velmora.ClientCore.Geometry;
using Velmora.ClientCore.Sound;

namespace Stage.Samples.Tiles;

/// <summary>What is collected flies to its counter in the top bar. When all are complete, the board cheers and it begins anew.</summary>
internal sealed class Goals : StageletBehaviour
{
    /// <summary>Icons follow one another at this distance.</summary>
    private const double Gap = .06;

    private Board _board = null!;
    private double _lastStart;

    public Camera Camera { get; set; } = null!;

    public Figure Dog { get; set; } = null!;

    public GoalCounter[] Counters { get; set; } = [];

    /// <summary>Sends a picture of the piece to its counter, if that wants any more.</summary>
    public void Collect(Tile tile)
    {
        foreach (var counter in Counters)
        {
            if (counter.Kind == tile.Kind && counter.TryAwait())
            {
                // Starts are queued. With the last at 10.00 and the clock at 10.02, this icon
                // starts at 10.06 and waits .04 s; if the last start is longer ago than Gap, it
                // leaves at once.
                _lastStart = Math.Max(_lastStart + Gap, Clock.Now);
                // The place is read now and not in Fly, because Taps gives the tile back right
                // after Collect, while Fly may still be waiting.
                StartRoutine(Fly(tile.Kind, tile.Transform.LocalPosition, counter, (float)(_lastStart - Clock.Now)));
            }
        }
    }

    protected override void OnStart() => _board = Node.Get<Board>();

    private IEnumerator<Wait> Fly(Kind kind, Vector3 place, GoalCounter counter, float delay)
    {
        if (delay > 0)
        {
            yield return Wait.Seconds(delay);
        }

        var icon = _board.Take(kind);
        icon.Lift();
        icon.Transform.LocalPosition = place;
        icon.Mover.Play("collect");
        yield return Wait.Seconds(.1f);
        var trail = _board.Effects.Play("goal-trail", new Cue(icon.Node));
        var target = Camera.ToWorld(UiView.ToScreen(counter.Transform.Position));
        // The path bends through the midpoint, moved by 1.5 cells towards negative x and .6
        // towards negative y.
        var bend = (place + target) / 2 + new Vector3(-1.5f, -.6f, 0) * Board.Cell;
        yield return Wait.For(icon.Transform.FlyAlong([bend, target], .5f, Eases.In));
        _board.Effects.Stop(trail);
        yield return Wait.Seconds(.1f);
        _board.GiveBack(icon);
        bool isComplete = counter.Count();
        _board.Effects.Play(isComplete ? "goal-complete" : "goal-arrives", new Cue(new Vector2(target.X, target.Y)));
        MixingDesk.Play(isComplete ? "goal_complete" : "goal_arrives");
        if (isComplete)
        {
            Dog.Play("happy");
        }

        if (isComplete && Array.TrueForAll(Counters, other => other.IsComplete))
        {
            yield return Wait.For(Cheer());
        }
    }

    private IEnumerator<Wait> Cheer()
    {
        _board.Effects.Play("goals-complete", new Cue(Vector2.Zero));
        MixingDesk.Play("goals_complete");
        for (int column = 0; column < Board.Size; column++)
        {
            for (int row = 0; row < Board.Size; row++)
            {
                var cell = new int2(column, row);
                var tile = _board[cell];
                if (tile != null)
                {
                    // The last argument grows with the distance from the origin of places: three
                    // cells out it is .1 + 3 * .06 = .28.
                    tile.Mover.Play("hop", .7f, .1f + Board.GetPlace(cell).Length() / Board.Cell * .06f);
                }
            }
        }

        yield return Wait.Seconds(2.5f);
        Array.ForEach(Counters, counter => counter.Begin());
    }
}
