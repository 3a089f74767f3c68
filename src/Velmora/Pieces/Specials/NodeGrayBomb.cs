/*
 * Strikes all tiles of one colour, or first turns them into copies of a partner bomb. Mixing
 * directs it all: it settles the colour, occupies the cells, lets ThrowBeams mark the tiles one by
 * one and, after a pause, lets StrikeAll hit them. The two share the list struck, which ThrowBeams
 * fills and StrikeAll reads. Destroying in the base class calls Mixing with nulls, so each
 * argument may be missing.
 */
using System.Numerics;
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

/// <summary>The colour bomb: a beam runs to each tile of its colour, then all of them burst together.</summary>
[PrefabName("DiscoBomb")]
public sealed class NodeGrayBomb : NodeBomb, IPainted, ISortingLayer
{
    /// <summary>
    /// Without a partner, ten tiles take .3 + 10 × .07 + 1 = 2 seconds from the charge to the
    /// strike.
    /// </summary>
    private const float ChargeTime = .3f;
    private const float TimeBetweenBeams = .07f;
    private const float HoldTime = 1;
    private const float TimeBetweenPartners = .35f;
    private const float EndTime = .25f;
    private const float DelayACell = .015f;
    private const string Trembling = "NodeGrayFlashing";

    public ItemColor color
    {
        get => targetColor;
        set => targetColor = value;
    }

    public void sortingLayer(int layer) => Slot.SetRenderOrderLayer(Node, layer, 0);

    public override IEnumerator<Wait> Mixing(IChip? secondChip, IChip? clickChip, List<Slot>? combineSlots)
    {
        // Must come before GetTargets, which compares the cells with targetColor.
        ChooseColor(secondChip);
        var home = slot!;
        var centre = clickChip == null ? home : clickChip.slot!;
        // Holds the original from which the second chip was made, since EmitBomb needs a reference
        // to add from. It stays null for a chip that is no bomb, and everything below then takes
        // the way without a partner.
        var partner = secondChip is IBomb && secondChip.original.IsAlive() ? secondChip.original.Get<IChip>() : null;
        var partnerCell = secondChip == null ? home : secondChip.slot!;
        var targets = GetTargets(secondChip);
        // Copied before the two bombs' cells are taken out of targets, so that exactly the same
        // cells are occupied and released.
        List<Slot> locked = [.. targets, .. combineSlots ?? []];
        List<(IChip Piece, EffectHandle Glow)> struck = [];
        Carried? ball = null;
        Slot.occupy(locked);
        try
        {
            // No beam runs to the bomb itself or to its partner.
            targets.Remove(home);
            targets.Remove(partnerCell);

            animator?.Play("Overload");
            ball = partner.IsAlive() ? CarryOn(centre) : null;
            var core = EffectManager.Show(EffectRows.ColourBomb, new Cue(centre.Node, EffectManager.GetLook(targetColor)));
            EffectManager.PlaySound("colour_bomb_charge");
            yield return Wait.Seconds(ChargeTime);
            yield return Wait.For(ThrowBeams(centre, targets, secondChip, partner, struck));
            yield return Wait.Seconds(HoldTime);
            PutDown(ball);
            EffectManager.Stop(core);
            EffectManager.Show(EffectRows.ColourEnd, new Cue(centre.Node, EffectManager.GetLook(targetColor)));
            yield return Wait.For(StrikeAll(centre, partner, struck));
            Vanish();
        }
        finally
        {
            // Needed if the routine ends before the ball was put down above; PutDown passes over a
            // ball that is null or no longer alive.
            PutDown(ball);
            Slot.release(locked);
        }

        if (!partner.IsAlive())
        {
            home.DetachContent(this);
            yield return Wait.Seconds(EndTime);
        }
    }

    /// <summary>One beam after another. With a partner each tile becomes what that one is.</summary>
    private IEnumerator<Wait> ThrowBeams(Slot centre, List<Slot> targets, IChip? secondChip, IChip? partner, List<(IChip Piece, EffectHandle Glow)> struck)
    {
        foreach (var target in targets)
        {
            // Checked again because beams take time: by the twentieth, more than a second after
            // the first, the cell may hold something else or nothing.
            if (target.chip is not { destroying: false } tile || !IsTarget(target, secondChip))
            {
                continue;
            }

            var glow = ShowBeam(centre, tile);
            yield return Wait.Seconds(TimeBetweenBeams);
            // EmitBomb gives null if the cell no longer holds a plain tile or nothing could be
            // added. The tile is then listed itself, with its glow.
            if (partner.IsAlive() && EmitBomb(target, partner, targetColor) is IChip bomb)
            {
                bomb.animator?.Play("Add");
                EffectManager.Show("convert", new Cue(target.Node));
                struck.Add((bomb, default));
            }
            else
            {
                struck.Add((tile, glow));
            }
        }

        if (partner.IsAlive())
        {
            EffectManager.PlaySound(partner is GrayBomb ? "combo_colour_bomb" : "combo_colour_rocket");
        }
    }

    /// <summary>
    /// Tiles burst together; what a partner has made of them goes off one by one, from the top. They may have fallen since the beam reached them. Those
    /// that a cage saves come to rest.
    /// </summary>
    private static IEnumerator<Wait> StrikeAll(Slot centre, IChip? partner, List<(IChip Piece, EffectHandle Glow)> struck)
    {
        if (partner.IsAlive())
        {
            // Sorted by falling y, then rising x: (2, 5), (0, 5), (1, 3) becomes (0, 5), (2, 5),
            // (1, 3). Pieces that are gone get a default key and are skipped in the loop.
            struck = [.. struck.OrderBy(static one => one.Piece.Alive()?.slot is { } cell ? (-cell.y, cell.x) : default)];
        }

        foreach (var (piece, glow) in struck)
        {
            // Stopped before the check below, so that the glow also ends for a piece that is gone.
            EffectManager.Stop(glow);
            if (piece.Alive() is not { destroying: false, slot: { } place })
            {
                continue;
            }

            piece.animator?.Stop(Trembling);
            // Without a partner the burst spreads from the centre: a tile 3 across and 4 up is 5
            // away and waits .075 seconds. With one, the loop itself does the spacing.
            place.HitAndScore(HitReason.BombExplosion, null, partner.IsAlive() ? 0 : GetDistance(centre, place) * DelayACell);
            if (partner.IsAlive())
            {
                yield return Wait.Seconds(TimeBetweenPartners);
            }
        }

        if (!partner.IsAlive())
        {
            EffectManager.PlaySound(EffectRows.ColourStrike);
        }
    }

    /// <summary>
    /// Beside another NodeBomb the base rule stands, and anything destroyable counts. Otherwise the
    /// matching colour isn't enough: the chip must be a plain tile, which spares coloured special
    /// pieces.
    /// </summary>
    protected override bool IsTarget(Slot cell, IChip? secondChip) =>
        base.IsTarget(cell, secondChip) && (secondChip is NodeBomb || cell.chip is IDefaultSlotContent);

    private static float GetDistance(Slot a, Slot b) => new Vector2(a.x - b.x, a.y - b.y).Length();

    /// <summary>With a partner it has left the board already, so that only its picture turns on.</summary>
    [Living]
    private Carried? CarryOn(Slot centre)
    {
        // Without effects or a picture there is no ball, which callers must expect.
        if (EffectManager.main == null || IconRenderer.Alive()?.Sprite is not { } picture)
        {
            return null;
        }

        var carried = Carried.Create(picture, centre.Transform.Position);
        carried.Mover.Play("overload");
        carried.Transform.LocalScale = new Vector3(.6f);
        carried.Transform.ScaleTo(1, .15f, Eases.BackOut);
        return carried;
    }

    private static void PutDown(Carried? ball)
    {
        if (ball.IsAlive())
        {
            ball.Node.Destroy();
        }
    }

    /// <returns>What glows on the tile from now on.</returns>
    private EffectHandle ShowBeam(Slot centre, IChip tile)
    {
        EffectManager.PlaySound(EffectRows.ColourBomb);
        if (EffectManager.main == null)
        {
            return default;
        }

        var look = EffectManager.GetLook(targetColor);
        var end = tile.slot!.Transform.Position;
        EffectManager.Show(EffectRows.ColourBeam, new Cue(centre.Node, look) { Target = new Vector2(end.X, end.Y) });
        // Delayed by as long as ThrowBeams waits after each beam, so the strike shows as the tile
        // is taken into the list.
        EffectManager.Show(EffectRows.ColourStrike, new Cue(tile.slot.Node, look) { Delay = TimeBetweenBeams });
        tile.animator?.Play(Trembling, 1, TimeBetweenBeams);
        return EffectManager.Show(EffectRows.ColourCharged, new Cue(tile.Node, look) { Delay = TimeBetweenBeams });
    }
}
