using Ostrel.Animation;
using Ostrel.Effects;
using Ostrel.Routines;
using Ostrel.Scenes;
using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Contents;
using Velmora.Board.Effects;
using Velmora.Board.Traits;

namespace Velmora.Pieces.Specials;

/// <summary>
/// A ball of one colour, which only levels place. From the top down it throws a spark at each cell of its colour, also at coloured
/// blockers; where a blast sets it off, it throws all of them at once.
/// </summary>
public sealed class ColoredNodeBomb : NodeBomb, IPainted
{
    private const float ChargeTime = .3f;
    private const float TimeBetweenSparks = .07f;

    /// <summary>So many others leave before one arrives.</summary>
    private const int SparksInFlight = 6;
    private const float FlightTime = SparksInFlight * TimeBetweenSparks;

    /// <summary>Sparks fly in a curve, so far to the side.</summary>
    private const float Bend = .8f;

    public ItemColor color
    {
        get => targetColor;
        set => targetColor = value;
    }

    /// <summary>It never meets a partner: no combination names it.</summary>
    public override IEnumerator<Wait> Mixing(IChip? secondChip, IChip? clickChip, List<Slot>? combineSlots)
    {
        var targets = Slot.OrderSlot(GetTargets(secondChip));
        targets.Remove(slot!);
        Slot.occupy(targets);
        try
        {
            yield return Wait.For(hitReason == HitReason.BombExplosion ? ThrowAll(targets) : ThrowEach(targets));
        }
        finally
        {
            Slot.release(targets);
        }
    }

    private IEnumerator<Wait> ThrowAll(List<Slot> targets)
    {
        targets.ForEach(ShowSpark);
        Burst(EffectRows.ColourEnd);
        yield return Wait.Seconds(FlightTime);
        targets.ForEach(static target => target.HitAndScore());
    }

    private IEnumerator<Wait> ThrowEach(List<Slot> targets)
    {
        animator?.Play("Overload");
        EffectManager.PlaySound("colour_bomb_charge");
        yield return Wait.Seconds(ChargeTime);
        for (int i = 0; i < targets.Count + SparksInFlight; i++)
        {
            if (i < targets.Count)
            {
                ShowSpark(targets[i]);
            }
            else if (i == targets.Count)
            {
                Burst(EffectRows.ColourEnd);
            }

            if (i >= SparksInFlight)
            {
                targets[i - SparksInFlight].HitAndScore();
            }

            yield return Wait.Seconds(TimeBetweenSparks);
        }
    }

    private void ShowSpark(Slot target)
    {
        if (EffectManager.main == null)
        {
            return;
        }

        var look = EffectManager.GetLook(color);
        var spark = new Scenode("Spark", EffectManager.main.Node);
        var (start, end) = (Transform.Position, target.Transform.Position);
        spark.Transform.Position = start;
        var way = end - start;
        var middle = (start + end) / 2 + new System.Numerics.Vector3(-way.Y, way.X, 0) / way.Length() * Bend;
        spark.Transform.FlyAlong([middle, end], FlightTime, Eases.In).Then(spark.Destroy);
        EffectManager.ShowAndPlay(EffectRows.ColouredSpark, new Cue(spark, look));
        EffectManager.Show(EffectRows.ColourStrike, new Cue(target.Node, look) { Delay = FlightTime });
    }
}
