using System.Numerics;
using Ostrel.Effects;
using Ostrel.Routines;
using Ostrel.Scenes;
using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Contents;
using Velmora.Pieces.Chips;
using Velmora.Pieces.Effects;
using Velmora.Pieces.Traits;

namespace Velmora.Pieces.Specials;

/// <summary>The colour bomb: a beam runs to each tile of its colour, then all of them burst together.</summary>
public sealed class NodeGrayBomb : NodeBomb, IPainted, ISortingLayer
{
    private const float ChargeTime = .3f;
    private const float TimeBetweenBeams = .07f;
    private const float HoldTime = 1;
    private const float TimeBetweenPartners = .35f;
    private const float EndTime = .25f;
    private const float DelayACell = .015f;

    public ItemColor color
    {
        get => targetColor;
        set => targetColor = value;
    }

    public void sortingLayer(int layer) => Slot.SetRenderOrderLayer(Node, layer, 0);

    public override List<Slot> GetTargets(IChip? secondChip)
    {
        var targets = base.GetTargets(secondChip);
        if (secondChip is not NodeBomb)
        {
            targets.RemoveAll(static cell => cell.chip is not IDefaultSlotContent);
        }

        return targets;
    }

    public override IEnumerator<Wait> Mixing(IChip? secondChip, IChip? clickChip, List<Slot>? combineSlots)
    {
        ChooseColor(secondChip);
        var home = slot!;
        var centre = clickChip == null ? home : clickChip.slot!;
        var partner = secondChip is IBomb && secondChip.original != null ? secondChip.original.Get<IChip>() : null;
        var partnerCell = secondChip == null ? home : secondChip.slot!;
        var targets = GetTargets(secondChip);
        List<Slot> locked = [.. targets, .. combineSlots ?? []];
        Carried? ball = null;
        Slot.occupy(locked);
        try
        {
            targets.Remove(home);
            targets.Remove(partnerCell);

            animator?.Play("Overload");
            ball = partner == null ? null : CarryOn(centre);
            var core = EffectManager.Show(EffectRows.ColourBomb, new Cue(centre.Node, EffectManager.GetLook(targetColor)));
            EffectManager.PlaySound("colour_bomb_charge");
            yield return Wait.Seconds(ChargeTime);
            foreach (var target in targets)
            {
                if (target.chip is not { destroying: false })
                {
                    continue;
                }

                ShowBeam(centre, target);
                yield return Wait.Seconds(TimeBetweenBeams);
                if (partner != null && EmitBomb(target, partner, targetColor) is { } bomb)
                {
                    bomb.animator?.Play("Add");
                    EffectManager.Show("convert", new Cue(target.Node));
                }
            }

            if (partner != null)
            {
                EffectManager.PlaySound(partner is GrayBomb ? "combo_colour_bomb" : "combo_colour_rocket");
            }

            yield return Wait.Seconds(HoldTime);
            PutDown(ball);
            EffectManager.Stop(core);
            EffectManager.Show(EffectRows.ColourEnd, new Cue(centre.Node, EffectManager.GetLook(targetColor)));
            if (partner != null)
            {
                Slot.OrderSlot(targets);
            }

            // Those that wait for their turn may fall meanwhile.
            foreach (var piece in targets.ConvertAll(static target => target.chip))
            {
                if (piece.Alive() is not { destroying: false, slot: { } place })
                {
                    continue;
                }

                place.HitAndScore(HitReason.BombExplosion, null, partner == null ? GetDistance(centre, place) * DelayACell : 0);
                if (partner != null)
                {
                    yield return Wait.Seconds(TimeBetweenPartners);
                }
            }

            if (partner == null)
            {
                EffectManager.PlaySound(EffectRows.ColourStrike);
            }

            Vanish();
        }
        finally
        {
            PutDown(ball);
            Slot.release(locked);
        }

        yield return Wait.Seconds(EndTime);
    }

    private static float GetDistance(Slot a, Slot b) => new Vector2(a.x - b.x, a.y - b.y).Length();

    /// <summary>With a partner it has left the board already, so that only its picture turns on.</summary>
    [Living]
    private Carried? CarryOn(Slot centre)
    {
        if (EffectManager.main == null || IconRenderer.Alive()?.Sprite is not { } picture)
        {
            return null;
        }

        var carried = Carried.Create(picture, centre.Transform.Position);
        carried.Mover.Play("overload");
        return carried;
    }

    private static void PutDown(Carried? ball)
    {
        if (ball != null)
        {
            ball.Node.Destroy();
        }
    }

    private void ShowBeam(Slot centre, Slot target)
    {
        EffectManager.PlaySound(EffectRows.ColourBomb);
        if (EffectManager.main == null)
        {
            return;
        }

        var look = EffectManager.GetLook(targetColor);
        var end = target.Transform.Position;
        EffectManager.Show(EffectRows.ColourBeam, new Cue(centre.Node, look) { Target = new Vector2(end.X, end.Y) });
        EffectManager.Show(EffectRows.ColourStrike, new Cue(target.Node, look) { Delay = TimeBetweenBeams });
        if (target.chip is { } chip)
        {
            EffectManager.Show(EffectRows.ColourCharged, new Cue(chip.Node, look) { Delay = TimeBetweenBeams });
            chip.animator?.Play("NodeGrayFlashing", 1, TimeBetweenBeams);
        }
    }
}
