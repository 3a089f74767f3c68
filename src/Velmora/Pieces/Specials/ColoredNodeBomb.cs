using Ostrel.Animation;
using Ostrel.Effects;
using Ostrel.Routines;
using Ostrel.Scenes;
using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Contents;
using Velmora.Board.Effects;
using Velmora.Board.Traits;
using Velmora.Pieces.Blockers;

namespace Velmora.Pieces.Specials;

/// <summary>
/// A ball of one colour, which only levels place. From the top down it throws a spark at each cell of its colour, but never at painted boxes
/// or eggs. In the end it hits the same cells again, with whatever has fallen into them. Where a blast sets it off, it does all at once.
/// </summary>
public sealed class ColoredNodeBomb : NodeBomb, IPainted
{
    private const float ChargeTime = .3f;
    private const float TimeBetweenSparks = .07f;
    private const float FlightTime = .42f;

    /// <summary>From the last spark to the second hit.</summary>
    private const float RestTime = 1.1f;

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
        bool isHasty = hitReason == HitReason.BombExplosion;
        if (!isHasty)
        {
            animator?.Play("Overload");
            EffectManager.PlaySound("colour_bomb_charge");
            yield return Wait.Seconds(ChargeTime);
        }

        Routine? lastSpark = null;
        foreach (var target in targets.Where(static cell => cell.chip is { destroying: false }))
        {
            lastSpark = StartRoutine(Throw(target));
            if (!isHasty)
            {
                yield return Wait.Seconds(TimeBetweenSparks);
            }
        }

        if (!isHasty)
        {
            yield return Wait.Seconds(RestTime);
        }

        Burst(EffectRows.ColourEnd);
        EffectManager.PlaySound(EffectRows.ColourStrike);
        foreach (var target in targets.Where(static cell => cell.chip is not { destroying: true }))
        {
            target.HitAndScore(HitReason.Matching, null);
        }

        if (lastSpark != null)
        {
            yield return lastSpark;
        }
    }

    protected override bool IsTarget(Slot cell, IChip? secondChip) =>
        base.IsTarget(cell, secondChip) && ((ISlotContent?)cell.block ?? cell.chip) is not (ColorBox or Egg);

    private IEnumerator<Wait> Throw(Slot target)
    {
        ShowSpark(target);
        yield return Wait.Seconds(FlightTime);
        target.HitAndScore();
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
