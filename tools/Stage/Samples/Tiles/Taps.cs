/*
 * Turns presses that nothing else has taken into moves on the board. EveryFrame finds the cell,
 * and Tap sets off a special piece, refuses a lone tile, hits each tile of a small group through
 * Blows, or starts Gather for a large one. Gather holds the board while the tiles fly together,
 * hands each to Goals and back to the board, and has MakeSpecial fill the tapped cell. That cell
 * is the first entry of the list from FindGroup, and both later steps rely on this.
 */
using Ostrel.Animation;
using Ostrel.Drawing;
using Ostrel.Effects;
using Ostrel.Hosting;
using Ostrel.Input;
using Ostrel.Routines;
using Ostrel.Scenes;
using Velmora.ClientCore.Geometry;
using Velmora.ClientCore.Sound;
using Velmora.ClientCore.Utilities;

namespace Stage.Samples.Tiles;

/// <summary>What taps do: small groups burst, large ones fly together into a special piece, and special pieces go off.</summary>
internal sealed class Taps : StageletBehaviour, IEveryFrame
{
    private const int LeastForRocket = 5;
    private const int LeastForBomb = 7;
    private const int LeastForColourBomb = 9;

    private Board _board = null!;
    private Blows _blows = null!;

    public Camera Camera { get; set; } = null!;

    /// <summary>Two rockets, the bomb and the colour bomb.</summary>
    public Kind[] Specials { get; set; } = [];

    public void EveryFrame()
    {
        if (Pointer.WentDown && !Pointer.IsTaken)
        {
            Tap(Board.GetCell(Camera.ToWorld(Pointer.Position)));
        }
    }

    protected override void OnStart() => (_board, _blows) = (Node.Get<Board>(), Node.Get<Blows>());

    private void Tap(int2 cell)
    {
        var tile = _board[cell];
        if (!tile.IsAlive() || tile.FallSpeed > 0)
        {
            return;
        }

        if (tile.Kind.IsSpecial)
        {
            _blows.SetOff(cell);
            return;
        }

        var group = FindGroup(cell);
        if (group.Count == 1)
        {
            tile.Mover.Play("refuse");
            MixingDesk.Play("refusal");
            return;
        }

        bool gathers = group.Count >= LeastForRocket;
        _board.Effects.Play("tap", new Cue(Board.GetPlace(cell), tile.Kind.Look) { Scale = gathers ? 1 : .7f + .12f * group.Count });
        // Two tiles play sound 1, three or four sound 2, and from nine on it stays at 5.
        MixingDesk.Play($"tile_burst_{Math.Min((group.Count + 1) / 2, 5)}");
        if (gathers)
        {
            StartRoutine(Gather(group));
            return;
        }

        foreach (var other in group)
        {
            // The tapped tile gets 0 and each step away from it adds .03, so a tile two steps off
            // gets .06.
            _blows.Hit(other, cell.FourSideDistanceTo(other) * .03f);
        }
    }

    private List<int2> FindGroup(int2 cell)
    {
        var kind = _board[cell]!.Kind;
        var group = new List<int2> { cell };
        // The list is result and queue in one: the loop also reaches cells added while it runs,
        // and Contains keeps a cell from entering twice, which is what ends it. Neighbours past
        // the edge are looked up too, so the board's indexer has to accept them.
        for (int i = 0; i < group.Count; i++)
        {
            foreach (var side in Utils.straightSides)
            {
                var other = group[i] + side;
                var tile = _board[other];
                if (tile != null && tile.Kind == kind && !group.Contains(other))
                {
                    group.Add(other);
                }
            }
        }

        return group;
    }

    /// <summary>The group is pushed apart, then flies into the tapped cell, ever faster.</summary>
    private IEnumerator<Wait> Gather(List<int2> group)
    {
        // Holds is a count and not a flag, so gathers that overlap don't release each other's
        // hold. The finally block lowers it even if the routine throws or is disposed halfway.
        _board.Holds++;
        try
        {
            var middle = Board.GetPlace(group[0].x, group[0].y);
            var tiles = group.ConvertAll(_board.Lift);
            foreach (var tile in tiles)
            {
                var place = tile.Transform.LocalPosition;
                // A tile one cell from the middle moves out to 1.2 cells; the tapped one stays
                // where it is.
                tile.Transform.MoveTo(place + (place - middle) * .2f, .033f, Eases.Linear);
            }

            yield return Wait.Seconds(.033f);
            Tween? flight = null;
            foreach (var tile in tiles)
            {
                _board.Effects.Play("gather-trail", new Cue(tile.Node, tile.Kind.Look));
                tile.Transform.ScaleTo(.78f, .32f, Eases.In);
                flight = tile.Transform.MoveTo(middle, .32f, Eases.CubicIn);
            }

            // All flights start together and take .32 s, so waiting for the last one covers them
            // all.
            yield return Wait.For(flight!);
            foreach (var tile in tiles)
            {
                Node.Get<Goals>().Collect(tile);
                _board.GiveBack(tile);
            }

            // Comes before the finally block, so the board is still held when the special piece is
            // put in.
            MakeSpecial(group);
        }
        finally
        {
            _board.Holds--;
        }
    }

    private void MakeSpecial(List<int2> group)
    {
        // The first arm that fits wins, so the larger limits come first: nine or more give entry
        // 3, seven or eight entry 2, five or six a rocket by Dice. Specials therefore needs its
        // four entries in just that order.
        var (kind, size) = group.Count switch
        {
            >= LeastForColourBomb => (Specials[3], 1.3f),
            >= LeastForBomb => (Specials[2], 1),
            _ => (Specials[Dice.Range(0, 2)], .8f),
        };
        var special = _board.Put(kind, group[0], group[0].y);
        special.Mover.Play("special-born");
        _board.Effects.Play("special-made", new Cue(special.Node) { Scale = size });
        MixingDesk.Play("special_made");
    }
}
