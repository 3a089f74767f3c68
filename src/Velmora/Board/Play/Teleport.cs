using System.Numerics;
using Ostrel.Animation;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.Timing;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.Board.Designs.Editor;
using Velmora.Board.Effects;
using Velmora.Board.Traits;
using Velmora.ClientCore.Geometry;

namespace Velmora.Board.Play;

/// <summary>Carries what falls into its cell on to another one, whenever that is free.</summary>
[SlotTagRenderer('T', ConsoleColor.White, ConsoleColor.DarkMagenta, 3)]
public sealed class Teleport : ISlotModifier, INeedToBeSetup, IEveryFrame
{
    /// <summary>Seconds between two pieces at least.</summary>
    private const float Delay = .15f;

    private const float SinkTime = .12f;

    /// <summary>What it has carried since a piece was last destroyed.</summary>
    private readonly HashSet<IChip> carried = [];

    private double lastTime = -10;

    /// <summary>A piece has come by again: all fall in a circle, and would never come to rest.</summary>
    private bool isCircle;

    /// <summary>Where it leads.</summary>
    public Slot? target { get; private set; }

    public int2 target_postion { get; private set; }

    /// <summary>Marks its own cell.</summary>
    public SpriteVisual? enter { get; set; }

    /// <summary>Marks the other cell.</summary>
    public SpriteVisual? exit { get; set; }

    public static bool IsTagVisible(SlotSettings slot) => slot.HasContent(nameof(Teleport));

    public void OnSetupByContentInfo(Slot slot, SlotContent info)
    {
        target_postion = info["target"].Coordinate;
        Project.onSlotContentGenerated.Add(Connect);
        Project.onSlotContentPrepareToDestroy.Add(BeginAnew);
    }

    public void OnSetup(Slot slot)
    {
    }

    public override void OnKill()
    {
        Project.onSlotContentGenerated.Remove(Connect);
        Project.onSlotContentPrepareToDestroy.Remove(BeginAnew);
        base.OnKill();
    }

    /// <summary>Pieces go on whenever they could also fall, but none in a circle.</summary>
    public void EveryFrame()
    {
        if (isCircle || Clock.Now < lastTime + Delay || BoardState.current is not { isPlaying: true, beginGravity: true, isHeld: false })
        {
            return;
        }

        if (slot is { chip: { } piece, block: null, cage: null } cell && target.Alive() is { chip: null, block: null, cage: null } exitCell
            && !Slot.IsOccupied(cell) && !Slot.IsOccupied(exitCell))
        {
            lastTime = Clock.Now;
            float side = Project.main.slot_offset;
            if (piece.Transform.LocalPosition.LengthSquared() <= side * side / 6)
            {
                TeleportChip(piece, exitCell);
            }
        }
    }

    /// <summary>Called when all cells of the field stand.</summary>
    private void Connect()
    {
        Project.onSlotContentGenerated.Remove(Connect);
        target = Slot.HasSlot(target_postion);
        if (!target.IsAlive())
        {
            Leave();
            return;
        }

        enter!.Order = exit!.Order = BoardOrders.Marks;
        exit.Node.SetParent(target.Node, keepWorld: false);
        exit.Transform.LocalPosition = Vector3.Zero;
    }

    private void BeginAnew(ISlotContent destroyed)
    {
        carried.Clear();
        isCircle = false;
    }

    /// <summary>The piece belongs to the other cell at once, and is seen falling into it from above.</summary>
    private void TeleportChip(IChip chip, Slot target)
    {
        if (chip.destroying || chip.willbeDestroyed || chip.combinating || chip.otherMoving || chip is IBigSize)
        {
            return;
        }

        isCircle = !carried.Add(chip);
        if (isCircle)
        {
            return;
        }

        Sink(chip);
        target.chip = chip;
        chip.toLand = true;
        chip.Transform.LocalPosition = new Vector3(0, Project.main.slot_offset, 0);
        chip.ComeThrough(FieldAssistant.GetOpening(target));
    }

    /// <summary>A picture of it goes down through the floor of the cell that it leaves.</summary>
    private static void Sink(IChip chip)
    {
        if (EffectManager.main == null || chip.CollectedPicture is not { } picture)
        {
            return;
        }

        float side = Project.main.slot_offset;
        var place = chip.Transform.Position;
        var carried = Carried.Create(picture, place);
        carried.Mover.Node.Get<SpriteVisual>().Clip = new Area(new Vector2(place.X, place.Y) - new Vector2(side / 2), new Vector2(side));
        carried.Transform.FlyTo(place - new Vector3(0, side, 0), SinkTime, Eases.In).Then(carried.Node.Destroy);
    }
}
