using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Effects;
using Ostrel.Scenes;
using Velmora.Board.Cells;
using Velmora.Board.Effects;
using Velmora.Board.Play;
using Velmora.Board.Traits;

namespace Velmora.Board.Contents;

/// <content>What blockers have in common: what hits them, and what is seen of it.</content>
public abstract partial class ISlotContent
{
    private const float FreedStrength = .3f;

    /// <summary>How many cells its picture is wide.</summary>
    public int size => this is IBigSize big ? big.GetSize() : 1;

    /// <summary>Where its picture rests.</summary>
    public Vector3 middle => Transform.Position + new Vector3(1, -1, 0) * ((size - 1) * Project.main.slot_offset / 2);

    /// <summary>
    /// Whether a tap has cleared a piece straight beside it or in its cell, and no cage, ice or lock keeps that from it. Special
    /// pieces don't count: what they hit does.
    /// </summary>
    protected bool IsClearedBeside(ISlotContent content) => content is not IBomb && IsTappedBeside(content)
        && slot is { } cell && (this is ICage || cell.cage is null) && (this is ICage or IBlock || cell.block is null);

    /// <summary>The same with special pieces, whatever lies over it.</summary>
    protected bool IsTappedBeside(ISlotContent content) => !destroying && content is IChip && content.hitReason == HitReason.Matching
        && content.slot is { } place && slot is { } cell && (IsBeside(place, cell) || cell.Colonies.Exists(covered => IsBeside(place, covered)));

    protected bool HasOwnColour(ISlotContent content) => content.colored?.color == colored?.color;

    private static bool IsBeside(Slot one, Slot other) => one.position.FourSideDistanceTo(other.position) <= 1;

    /// <summary>What most blockers do with a piece that goes: if a tap has cleared it beside them, they are hit.</summary>
    protected void HitIfBeside(ISlotContent content)
    {
        if (IsClearedBeside(content))
        {
            HitCell(content);
        }
    }

    /// <summary>Passes the blow of a piece beside it on to what lies on top of its cell, mostly itself.</summary>
    protected void HitCell(ISlotContent cause) => slot?.HitAndScore(HitReason.Unknown, null, cause.blowDelay);

    /// <summary>Shows and plays a row of the table of effects and sounds.</summary>
    protected void ShowBlow(int row) => EffectManager.ShowAndPlay(row, GetBlowCue());

    /// <summary>The same, and it is no longer seen itself.</summary>
    protected void Burst(int row)
    {
        EffectManager.ShowAndPlay(row, GetCue());
        Vanish();
    }

    /// <summary>The piece below it is free again, and shows it.</summary>
    protected void SetFree()
    {
        if (slot?.chip is { willbeDestroyed: false } piece)
        {
            piece.animator?.Play("Appear", FreedStrength, blowDelay);
        }
    }

    /// <summary>Toys are never broken: one that doesn't fly to a goal leaps away.</summary>
    protected void LeapOff()
    {
        if (!isCollected)
        {
            EffectManager.Show("toy-leaps-off", GetCue());
        }

        Vanish();
    }

    /// <summary>It may still fall and move, but nothing shows it again.</summary>
    protected void Vanish()
    {
        foreach (var picture in Node.GetAll<Visual>())
        {
            picture.IsSwitchedOn = false;
        }
    }

    /// <summary>Shows how many layers it has left.</summary>
    /// <param name="layerObjects">From the last layer up.</param>
    /// <param name="layer">What the level says, even if there are no such looks.</param>
    protected void ShowLayer(List<Sprite> layerObjects, int layer)
    {
        if (IconRenderer.IsAlive() && layerObjects.Count > 0)
        {
            IconRenderer.Sprite = layerObjects[Math.Clamp(layer, 1, layerObjects.Count) - 1];
        }
    }

    /// <summary>What is seen and heard when one of them goes.</summary>
    /// <param name="row">A row of the table of effects and sounds.</param>
    /// <param name="layerObjects">From the last layer up.</param>
    /// <param name="layer">How many are left.</param>
    /// <param name="warns">It is heard only when the next hit will be the last.</param>
    protected void LoseLayer(int row, List<Sprite> layerObjects, int layer, bool warns = false)
    {
        Play("LayerDown");
        EffectManager.Show(row, GetBlowCue());
        if (!warns || layer == 1)
        {
            EffectManager.PlaySound(row);
        }

        ShowLayer(layerObjects, layer);
    }

    /// <summary>For what is seen of it where it stands, in its own colours, as soon as the blow is.</summary>
    protected Cue GetCue() => new(middle, EffectManager.GetLook(this))
    {
        Delay = blowDelay,
        Scale = size,
        IsCover = slot?.chip is { } covered && !ReferenceEquals(covered, this),
    };

    /// <summary>The same while it is still seen itself.</summary>
    private Cue GetBlowCue()
    {
        var cue = GetCue();
        return cue with { Look = cue.Look?.WithoutPiece };
    }
}
