/*
 * Carries out hits on the board and the moves of special pieces. Hit removes a plain piece at once
 * or passes a special one to SetOff, which lifts it and starts GoOff; this picks the rocket, bomb
 * or colour bomb routine, whose own hits can set off further specials. While a move runs it counts
 * in the board's Holds, so the gaps close only after the whole chain has ended.
 */
using System.Numerics;
using Ostrel.Effects;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.Timing;
using Velmora.ClientCore.Geometry;
using Velmora.ClientCore.Sound;
using Velmora.ClientCore.Utilities;

namespace Stage.Samples.Tiles;

/// <summary>What happens to pieces that are hit, and how special ones go off.</summary>
internal sealed class Blows : StageletBehaviour
{
    private Board _board = null!;

    /// <summary>The rules' hit comes at once; what is seen of it may come a little later.</summary>
    public void Hit(int2 cell, float delay)
    {
        var tile = _board[cell];
        // Moves hit cells without checking them first: empty cells, and those outside the board,
        // for which the board gives null, end here.
        if (!tile.IsAlive())
        {
            return;
        }

        if (tile.Kind.IsSpecial)
        {
            // A special piece waits a fixed .07 s instead of the delay passed in, so a chain goes
            // off one after the other.
            SetOff(cell, delay: .07f);
            return;
        }

        Node.Get<Goals>().Collect(tile);
        _board.Effects.Play("tile-burst", new Cue(Board.GetPlace(cell), tile.Kind.Look) { Delay = delay });
        _board.GiveBack(_board.Lift(cell));
    }

    /// <summary>
    /// The cell must hold a piece. It is lifted here, before the delay, so a second hit in the
    /// meantime finds the cell empty and cannot set the same piece off twice.
    /// </summary>
    public void SetOff(int2 cell, float delay = 0) => StartRoutine(GoOff(cell, _board.Lift(cell), delay));

    protected override void OnStart() => _board = Node.Get<Board>();

    /// <summary>
    /// Waiting for a point in time, not for a length, keeps late frames from adding up over many
    /// steps.
    /// </summary>
    private static Wait Till(double time) => Wait.Seconds((float)(time - Clock.Now));

    private IEnumerator<Wait> GoOff(int2 cell, Tile tile, float delay)
    {
        _board.Holds++;
        try
        {
            if (delay > 0)
            {
                yield return Wait.Seconds(delay);
            }

            yield return Wait.For(tile.Kind.Name switch
            {
                "bomb" => Bomb(cell, tile),
                "colour-bomb" => ColourBomb(cell, tile),
                "rocket-v" => Rocket(cell, tile, "rocket-vertical", int2.up),
                _ => Rocket(cell, tile, "rocket-horizontal", int2.right),
            });
        }
        finally
        {
            // In a finally block, so that a move that fails does not leave the count raised and
            // the gaps open for good.
            _board.Holds--;
        }
    }

    /// <summary>Hits a cell to both sides every 0.02 s; what is seen of that takes 0.03 s.</summary>
    private IEnumerator<Wait> Rocket(int2 cell, Tile rocket, string effect, int2 side)
    {
        _board.GiveBack(rocket);
        _board.Effects.Play(effect, new Cue(Board.GetPlace(cell)));
        MixingDesk.Play("rocket_flight");
        double start = Clock.Now;
        // Eight steps reach the far edge from any cell. Step 8 hits at .16 s and is seen .08 s
        // later, at .24 s.
        for (int step = 1; step < Board.Size; step++)
        {
            yield return Till(start + step * .02);
            Hit(cell + side * step, step * .01f);
            Hit(cell - side * step, step * .01f);
        }

        yield return Wait.Seconds(.1f);
    }

    private IEnumerator<Wait> Bomb(int2 cell, Tile bomb)
    {
        _board.GiveBack(bomb);
        _board.Effects.Play("bomb-blast", new Cue(Board.GetPlace(cell)));
        MixingDesk.Play("bomb");
        foreach (var side in Utils.allSides)
        {
            Hit(cell + side, side.IsStraight() ? .03f : .05f);
        }

        yield return Wait.Seconds(.25f);
    }

    /// <summary>A beam runs to each tile of one colour; in the end all of them burst.</summary>
    private IEnumerator<Wait> ColourBomb(int2 cell, Tile bomb)
    {
        var kind = _board.Kinds.GetRandom()!;
        var cue = new Cue(Board.GetPlace(cell), kind.Look with { Piece = null });
        bomb.Mover.Play("overload");
        _board.Effects.Play("colour-core", cue);
        double start = Clock.Now + .3;
        yield return Till(start);
        // Cells are kept, not tiles. No gaps close while this move holds the board, so a piece
        // stays in its cell until something hits it, and cells emptied meanwhile are skipped by
        // Hit.
        var targets = _board.FindAll(kind);
        for (int i = 0; i < targets.Count; i++)
        {
            StartRoutine(Charge(targets[i], cue));
            yield return Till(start + (i + 1) * .07);
        }

        // The last beam needs .2 s to charge its tile, so all targets are charged before they
        // burst.
        yield return Wait.Seconds(1);
        _board.GiveBack(bomb);
        _board.Effects.Play("colour-end", cue);
        foreach (var target in targets)
        {
            // The burst spreads outwards from the bomb: a tile four cells away is seen to burst
            // .06 s later.
            Hit(target, Vector2.Distance(cue.At, Board.GetPlace(target)) / Board.Cell * .015f);
            MixingDesk.Play("colour_bomb_strike");
        }

        yield return Wait.Seconds(.25f);
    }

    private IEnumerator<Wait> Charge(int2 cell, Cue cue)
    {
        _board.Effects.Play("colour-beam", cue with { Target = Board.GetPlace(cell) });
        MixingDesk.Play("colour_bomb_beam");
        yield return Wait.Seconds(.2f);
        // Looked up again after the wait, since another move may have taken the piece while the
        // beam was on its way.
        var tile = _board[cell];
        if (!tile.IsAlive())
        {
            yield break;
        }

        _board.Effects.Play("colour-strike", new Cue(tile.Node, cue.Look));
        _board.Effects.Play("colour-charged", new Cue(tile.Node, cue.Look));
        tile.Mover.Play("charged");
    }
}
