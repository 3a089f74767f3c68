using System.Numerics;
using Ostrel.Animation;
using Ostrel.Effects;
using Ostrel.Routines;
using Ostrel.Scenes;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Effects;
using Velmora.Board.Play;
using Velmora.ClientCore.Geometry;
using Velmora.ClientCore.Utilities;

namespace Velmora.Level.Taps;

/// <summary>Pieces are pushed apart a little, then fly into one cell, ever faster.</summary>
internal static class Gathering
{
    private const float SizeOnArrival = .78f;

    /// <summary>Pieces at the board's edge may be pushed over it so far, in cells.</summary>
    private const float Overhang = .1f;

    /// <param name="pieces">What flies; all of it is already doomed or will be.</param>
    /// <param name="slot">Where it flies to.</param>
    /// <param name="size">How far it spreads first, as a share of the distance.</param>
    /// <param name="step">How fast it spreads: the time is 1 / step.</param>
    public static IEnumerator<Wait> CombineAnimator(List<ISlotContent> pieces, Slot slot, float size, float step)
    {
        var middle = slot.Transform.Position;
        var (left, right) = (Limit(size, pieces, slot.position, Side.Left), Limit(size, pieces, slot.position, Side.Right));
        var (down, up) = (Limit(size, pieces, slot.position, Side.Bottom), Limit(size, pieces, slot.position, Side.Top));
        foreach (var piece in pieces)
        {
            piece.otherMoving = true;
            var place = piece.slot is { } cell ? cell.Transform.Position : piece.Transform.Position;
            var way = place - middle;
            Lift(piece);
            piece.Transform.FlyTo(place + new Vector3(way.X * (way.X < 0 ? left : right), way.Y * (way.Y < 0 ? down : up), 0), 1 / step, Eases.Linear);
        }

        yield return Wait.Seconds(1 / step);
        float flightTime = Project.main.chip_mix_waiting_time;
        foreach (var piece in pieces)
        {
            if (piece.IsAlive())
            {
                EffectManager.Show("gather-trail", new Cue(piece.Node, EffectManager.GetLook(piece)));
                piece.Transform.ScaleTo(SizeOnArrival, flightTime, Eases.In);
                piece.Transform.FlyTo(middle, flightTime, Eases.CubicIn);
            }
        }

        yield return Wait.Seconds(flightTime);
    }

    /// <summary>How far the pieces can spread to a side: the outermost ones don't leave the board.</summary>
    private static float Limit(float size, List<ISlotContent> pieces, int2 middle, Side side)
    {
        foreach (var piece in pieces)
        {
            if (piece.slot is { } cell)
            {
                var way = cell.position - middle;
                int distance = way.x * side.X() + way.y * side.Y();
                size = distance > 0 ? Math.Min(size, (CountCells(cell.position, side) + Overhang) / distance) : size;
            }
        }

        return size;
    }

    /// <summary>How far the board reaches to that side of a cell, over any holes.</summary>
    private static int CountCells(int2 cell, Side side)
    {
        int count = 0;
        var next = cell + side;
        for (int i = 1; BoardState.current.activeArea.IsItInclude(next); i++, next += side)
        {
            count = Slot.allActive.ContainsKey(next) ? i : count;
        }

        return count;
    }

    /// <summary>It goes over the others, without the badge that has promised this.</summary>
    private static void Lift(ISlotContent piece)
    {
        piece.Node.GetAll<SpriteHelper>().ForEach(static badge => badge.SetTeture(null));
        if (piece is IChip chip)
        {
            chip.ClearBombChainEffect();
        }

        if (piece.IconRenderer.IsAlive())
        {
            piece.IconRenderer.Order = BoardOrders.Flying;
        }
    }
}
