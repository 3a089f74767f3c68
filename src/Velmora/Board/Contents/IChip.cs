using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Effects;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.Timing;
using Velmora.Board.Cells;
using Velmora.Board.Effects;
using Velmora.Board.Play;
using Velmora.ClientCore.Geometry;

namespace Velmora.Board.Contents;

/// <summary>
/// A piece that falls. Gravity gives it to its next cell at once; its picture, which was left behind, follows with growing speed.
/// </summary>
public abstract class IChip : ISlotContent, IEveryFrame
{
    /// <summary>World units a second from which on a landing is felt, and from which on it is a hard one.</summary>
    private const float SoftLanding = 1;
    private const float HardLanding = 10.7f;

    /// <summary>How much a falling piece is stretched by its speed, and at most.</summary>
    private const float Stretch = .008f;
    private const float MostStretch = .13f;

    private EffectHandle chainGlow;
    private Area? window;
    private bool isArriving;
    private int lastFall;

    /// <summary>It was about to fall when the frame began.</summary>
    [RuntimeOnly]
    public bool prepareFalling { get; set; }

    public float velocity { get; private set; }

    /// <summary>True from the first step of a fall until it lies in the middle of its cell.</summary>
    public bool falling { get; private set; }

    /// <summary>Gravity has moved it; when it arrives, it lands.</summary>
    [RuntimeOnly]
    public bool toLand { get; set; }

    /// <summary>Whether it glows because it touches another special piece.</summary>
    public bool isHasBombChainEffect { get; private set; }

    public void EveryFrame()
    {
        if (falling)
        {
            KeepFalling();
            return;
        }

        prepareFalling = false;
        var session = BoardState.current;
        if (otherMoving || destroying || session is not { isPlaying: true, beginGravity: true, isHeld: false })
        {
            return;
        }

        if (slot is not { } cell)
        {
            Kill();
            return;
        }

        bool hasMoved = Slot.GravityReaction2(cell);
        if (Transform.LocalPosition != Vector3.Zero)
        {
            prepareFalling = true;
            falling = true;
            Fall();
        }
        else if (hasMoved)
        {
            prepareFalling = true;
        }
        else
        {
            OnRest();
        }
    }

    /// <summary>Called when a fall ends.</summary>
    /// <param name="velocity">How fast it was.</param>
    public virtual void OnLand(float velocity)
    {
        if (velocity >= SoftLanding && animator is { } player)
        {
            Landing.Show(this, player, isHard: velocity >= HardLanding);
        }
    }

    /// <summary>Lets it fall into its cell from so far above, whatever the board does.</summary>
    public void FallIn(float height, Area opening)
    {
        Transform.LocalPosition = new Vector3(0, height, 0);
        ComeThrough(opening);
        toLand = falling = true;
    }

    /// <summary>Lets it be seen only inside a part of the board until it has come into its cell.</summary>
    public void ComeThrough(Area opening)
    {
        window = opening;
        ShowIn(opening);
    }

    /// <summary>Makes it glow: a tap would set off more than this piece.</summary>
    public void AddBombChainEffect()
    {
        ClearBombChainEffect();
        isHasBombChainEffect = true;
        chainGlow = EffectManager.Show(EffectRows.ChainGlow, new Cue(Node));
    }

    public void ClearBombChainEffect()
    {
        if (isHasBombChainEffect)
        {
            isHasBombChainEffect = false;
            EffectManager.Stop(chainGlow);
        }
    }

    public override void OnKill()
    {
        ClearBombChainEffect();
        base.OnKill();
    }

    /// <summary>Takes it out of its cell; the shuffle then deals it anew.</summary>
    public void ParentRemove()
    {
        if (slot is { } cell)
        {
            cell.chip = null;
        }
    }

    /// <summary>Called in every frame in which it lies still although it could fall.</summary>
    protected virtual void OnRest()
    {
    }

    private static float Towards(float offset) => MathF.Abs(offset) > .1f ? -MathF.Sign(offset) : -offset;

    private void KeepFalling()
    {
        if (Transform.LocalPosition != Vector3.Zero)
        {
            if (isArriving)
            {
                Arrive();
            }
            else
            {
                Fall();
            }

            return;
        }

        falling = false;
        if (isArriving)
        {
            Land();
        }
    }

    private void Fall()
    {
        var settings = Project.main;
        float start = velocity == 0 ? settings.chip_start_velosity : velocity;
        velocity = MathF.Min(start + settings.chip_acceleration * Clock.Step, settings.chip_max_velocity);
        var place = Transform.LocalPosition with { Z = 0 };
        float way = Clock.Step * velocity;
        if (slot is { } cell && place.LengthSquared() < 1.1f * way * way && !Slot.GravityReaction2(cell))
        {
            isArriving = true;
            Arrive();
            return;
        }

        // It may have been given to the next cell just now.
        place = Transform.LocalPosition with { Z = 0 };
        var direction = new Vector3(Towards(place.X), Towards(place.Y), 0);
        Transform.LocalPosition = direction == Vector3.Zero ? Vector3.Zero : place + Vector3.Normalize(direction) * way;
        StayAbove();
        ShowSpeed();
    }

    /// <summary>What falls never overtakes the piece that falls before it.</summary>
    private void StayAbove()
    {
        lastFall = Clock.FrameCount;
        if (slot is not { } cell || cell.falling.GetValueOrDefault(Side.Bottom).Alive() is not { } next || next.chip is not { falling: true } below || below.slot != next)
        {
            return;
        }

        // It may still have to fall in this frame.
        float way = below.lastFall < lastFall ? below.velocity * Clock.Step : 0;
        float least = next.Transform.LocalPosition.Y + below.Transform.LocalPosition.Y - way + Project.main.slot_offset - cell.Transform.LocalPosition.Y;
        if (Transform.LocalPosition.Y < least)
        {
            Transform.LocalPosition = Transform.LocalPosition with { Y = least };
            velocity = MathF.Min(velocity, below.velocity);
        }
    }

    /// <summary>The last stretch, which ends exactly in the middle of the cell.</summary>
    private void Arrive()
    {
        float way = Clock.Step * velocity;
        var place = Transform.LocalPosition;
        float left = place.Length();
        Transform.LocalPosition = left <= way ? Vector3.Zero : place * (1 - way / left);
    }

    private void Land()
    {
        isArriving = false;
        Transform.LocalScale = Vector3.One;
        if (window != null)
        {
            window = null;
            ShowIn(null);
        }

        if (toLand)
        {
            OnLand(velocity);
            toLand = false;
        }

        velocity = 0;
    }

    /// <summary>Falling things look longer.</summary>
    private void ShowSpeed()
    {
        float stretch = MathF.Min(velocity * Stretch, MostStretch);
        Transform.LocalScale = new Vector3(1 - stretch * .7f, 1 + stretch, 1);
        if (window is { } opening && Transform.Position.Y < opening.End.Y - Project.main.slot_offset)
        {
            window = null;
            ShowIn(null);
        }
    }

    private void ShowIn(Area? opening)
    {
        foreach (var picture in Node.GetAll<SpriteVisual>())
        {
            picture.Clip = opening;
        }
    }
}
