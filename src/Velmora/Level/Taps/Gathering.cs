using Ostrel.Animation;
using Ostrel.Effects;
using Ostrel.Routines;
using Ostrel.Scenes;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Effects;
using Velmora.Board.Play;

namespace Velmora.Level.Taps;

/// <summary>Pieces are pushed apart a little, then fly into one cell, ever faster.</summary>
internal static class Gathering
{
    private const float SizeOnArrival = .78f;

    /// <param name="pieces">What flies; all of it is already doomed or will be.</param>
    /// <param name="slot">Where it flies to.</param>
    /// <param name="size">How far it spreads first, as a share of the distance.</param>
    /// <param name="step">How fast it spreads: the time is 1 / step.</param>
    public static IEnumerator<Wait> Run(List<ISlotContent> pieces, Slot slot, float size, float step)
    {
        var middle = slot.Transform.Position;
        foreach (var piece in pieces)
        {
            piece.otherMoving = true;
            var place = piece.slot is { } cell ? cell.Transform.Position : piece.Transform.Position;
            Lift(piece);
            piece.Transform.FlyTo(place + (place - middle) * size, 1 / step, Eases.Linear);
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
