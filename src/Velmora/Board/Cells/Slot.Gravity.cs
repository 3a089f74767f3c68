using Ostrel.Scenes;
using Velmora.Board.Designs;
using Velmora.Board.Play;
using Velmora.Board.Traits;
using Velmora.ClientCore.Geometry;

namespace Velmora.Board.Cells;

/// <content>Where its chip falls to.</content>
public sealed partial class Slot
{
    /// <summary>Whether its chip may leave by falling.</summary>
    [Ostrel.Templates.RuntimeOnly]
    public bool gravity { get; set; } = true;

    /// <summary>The sides to which chips fall, each with the next cell there; holes in the board are passed over.</summary>
    public Dictionary<Side, Slot?> falling { get; } = [];

    /// <summary>Whether nothing lies in it that would stop a falling chip.</summary>
    private bool isFree
    {
        get
        {
            var cell = main;
            return cell._chip.Alive() == null && cell._block.Alive() == null && cell._cage.Alive() == null;
        }
    }

    /// <summary>Moves the chip of a cell as far as it can fall now; what is seen of it follows.</summary>
    /// <returns>Whether it has moved at all.</returns>
    public static bool GravityReaction2(Slot slot)
    {
        bool hasMoved = false;
        for (Slot? cell = slot; cell != null && BoardState.current is { isPlaying: true, beginGravity: true }; hasMoved |= cell != null)
        {
            cell = cell.HandOn();
        }

        return hasMoved;
    }

    /// <summary>Whether its chip will fall before the board rests: it lies on nothing, or on others that will.</summary>
    /// <param name="depth">So many cells further down nothing is looked at any more.</param>
    public bool WillSink(int depth = LevelDesign.maxSize)
    {
        var cell = main;
        if (depth == 0 || !cell.gravity || cell.chip is not { } piece || cell.block is not null || cell.cage is not null)
        {
            return false;
        }

        return piece is IBigSize
            ? IsOpening(HasSlot(cell.x, cell.y - 2)) && IsOpening(HasSlot(cell.x + 1, cell.y - 2))
            : cell.falling.Values.Any(IsOpening);

        bool IsOpening(Slot? next) => next != null && (next.isFree || next.WillSink(depth - 1));
    }

    public void CulculateFallingSlot()
    {
        if (BoardState.current is not { } session)
        {
            return;
        }

        var inside = session.design.area;
        foreach (var side in falling.Keys.ToArray())
        {
            var next = position + side;
            while (!all.ContainsKey(next) && inside.IsItInclude(next))
            {
                next += side;
            }

            falling[side] = all.GetValueOrDefault(next);
        }
    }

    /// <summary>Gives its chip to the next cell.</summary>
    /// <returns>That cell, or null when the chip stays.</returns>
    [Living]
    private Slot? HandOn()
    {
        if (!gravity || chip is not { } piece || block is not null || cage is not null)
        {
            return null;
        }

        if (piece is IBigSize)
        {
            return HandOnBig();
        }

        var target = IsOccupied(this) ? null : PickTarget();
        if (target == null || IsOccupied(target))
        {
            return null;
        }

        piece.toLand = true;
        target.chip = piece;
        return target;
    }

    [Living]
    private Slot? PickTarget()
    {
        Slot? pick = null;
        int free = 0;
        foreach (var (_, target) in falling)
        {
            if (target.IsAlive() && target.isFree && Ostrel.Hosting.Dice.Range(0, ++free) == 0)
            {
                pick = target;
            }
        }

        return pick;
    }

    /// <summary>A big piece goes down a row when both cells under it are free, whatever works on them.</summary>
    [Living]
    private Slot? HandOnBig()
    {
        var cell = main;
        if (HasSlot(cell.x, cell.y - 2) is not { isFree: true } || HasSlot(cell.x + 1, cell.y - 2) is not { isFree: true }
            || HasSlot(cell.x, cell.y - 1) is not { } target)
        {
            return null;
        }

        var piece = cell.chip!;
        cell.clearColonies();
        target.chip = piece;
        piece.toLand = true;
        target.Colonize();
        return target;
    }

    /// <summary>Its big piece takes the cells beside and below it.</summary>
    public void Colonize()
    {
        foreach (var place in (ReadOnlySpan<int2>)[position + Side.Bottom, position + Side.BottomRight, position + Side.Right])
        {
            if (HasSlot(place) is { } covered)
            {
                covered.Colonizer = this;
            }
        }
    }
}
