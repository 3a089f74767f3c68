using System.Numerics;
using Ostrel.Scenes;
using Ostrel.Templates;
using Velmora.Board.Colours;
using Velmora.Board.Contents;
using Velmora.Board.Play;
using Velmora.Board.Traits;

namespace Velmora.Board.Cells;

/// <content>What lies in it. The four cells of a big piece share what the piece's own cell holds.</content>
public sealed partial class Slot
{
    private Slot? _colonizer;
    private ICage? _cage;
    private IBlock? _block;
    private IChip? _chip;

    /// <summary>The cells that its big piece covers besides its own.</summary>
    public List<Slot> Colonies { get; } = [];

    public List<ISlotModifier> Modifiers { get; } = [];

    /// <summary>The cell whose big piece covers this one.</summary>
    [RuntimeOnly, Living]
    public Slot? Colonizer
    {
        get => _colonizer.Alive();
        set
        {
            _colonizer = value;
            if (value != null && !value.Colonies.Contains(this))
            {
                value.Colonies.Add(this);
            }
        }
    }

    [RuntimeOnly, Living]
    public ICage? cage
    {
        get => main._cage.Alive();
        set => main.SetCage(value);
    }

    [RuntimeOnly, Living]
    public IBlock? block
    {
        get => main._block.Alive();
        set => main.SetBlock(value);
    }

    [RuntimeOnly, Living]
    public IChip? chip
    {
        get => main._chip.Alive();
        set => main.SetChip(value);
    }

    /// <summary>Its plain tile, behind bars or not: a special piece could take its place.</summary>
    [Living]
    public IChip? plainTile => block is null && chip is { } piece and IDefaultSlotContent ? piece : null;

    /// <summary>Where the piece stands that covers this cell.</summary>
    public Slot main
    {
        get
        {
            var cell = this;
            while (cell.Colonizer is { } colonizer)
            {
                cell = colonizer;
            }

            return cell;
        }
    }

    /// <summary>Of a big piece, seen from its own cell.</summary>
    private static Vector3 MiddleOfFour => new Vector3(1, -1, 0) * (Project.main.slot_offset / 2);

    public void clearColonies()
    {
        foreach (var colony in Colonies)
        {
            colony._colonizer = null;
        }

        Colonies.Clear();
    }

    /// <summary>All that a hit could meet, without the cage.</summary>
    public IEnumerable<ISlotContent> Content()
    {
        if (block is { } obstacle)
        {
            yield return obstacle;
        }

        if (chip is { } piece)
        {
            yield return piece;
        }

        foreach (var modifier in Modifiers)
        {
            yield return modifier;
        }
    }

    /// <summary>What lies on top.</summary>
    [Living]
    public ISlotContent? GetCurrentContent()
    {
        var cell = main;
        return (ISlotContent?)cell._cage.Alive() ?? (ISlotContent?)cell._block.Alive() ?? cell._chip.Alive();
    }

    public bool CheckModifier(Func<ISlotModifier, bool> condition)
    {
        foreach (var modifier in Modifiers)
        {
            if (modifier.IsAlive() && condition(modifier))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Changes the colour of its block, or of its chip if it has no block.</summary>
    public void Repaint(ItemColor color)
    {
        if (color.IsColored() && GetShownContent() is { } shown)
        {
            ISlotContent.Repaint(shown, color);
        }
    }

    /// <summary>Takes a new piece in, which already stands in the cell.</summary>
    public void AttachContent(ISlotContent? item)
    {
        dirty = true;
        switch (item)
        {
            case ICage over:
                cage = over;
                break;
            case IChip piece:
                _chip = piece;
                Order(piece);
                break;
            case IBlock obstacle:
                block = obstacle;
                if (obstacle is ISortingLayer sorted)
                {
                    sorted.sortingLayer(y);
                }

                break;
            case ISlotModifier modifier:
                if (!Modifiers.Contains(modifier))
                {
                    Modifiers.Add(modifier);
                }

                SetRenderOrderLayer(modifier.Node, y + ModifierRows, 0);
                break;
        }
    }

    /// <summary>Lets a piece go, if it is the one that the cell holds.</summary>
    public void DetachContent(ISlotContent? item)
    {
        if (item is ISlotModifier modifier)
        {
            dirty |= Modifiers.Remove(modifier);
            return;
        }

        if (item is IChip && ReferenceEquals(_chip, item))
        {
            chip = null;
        }
        else if (item is IBlock && ReferenceEquals(main._block, item))
        {
            block = null;
        }
        else if (item is ICage && ReferenceEquals(main._cage, item))
        {
            cage = null;
        }
        else
        {
            return;
        }

        if (item is IBigSize)
        {
            clearColonies();
        }
    }

    private void SetChip(IChip? value)
    {
        dirty = true;
        if (!ReferenceEquals(_chip, null))
        {
            _chip.slot = null;
        }

        _chip = value;
        if (value == null)
        {
            return;
        }

        var former = value.slot.Alive();
        MoveBelow(value, former);
        if (former != null)
        {
            former.chip = null;
        }

        // Leaving its former cell has cleared it.
        value.slot = this;
        Order(value);
    }

    private void SetBlock(IBlock? value)
    {
        dirty = true;
        if (!ReferenceEquals(_block, null))
        {
            _block.slot = null;
        }

        _block = null;
        if (value == null)
        {
            return;
        }

        if (value.slot is { } former && ReferenceEquals(former._block, value))
        {
            former.block = null;
        }

        _block = value;
        value.Node.SetParent(Node);
        value.slot = this;
        if (!value.CanItContainChip())
        {
            chip = null;
            SetRenderOrderLayer(value.Node, y, 0);
        }
        else
        {
            SetRenderOrderLayer(value.Node, y + ModifierRows, CoverOrder);
        }
    }

    private void SetCage(ICage? value)
    {
        dirty = true;
        if (!ReferenceEquals(_cage, null))
        {
            _cage.slot = null;
        }

        _cage = null;
        if (value == null)
        {
            return;
        }

        if (value.slot is { } former && ReferenceEquals(former._cage, value))
        {
            former.cage = null;
        }

        _cage = value;
        value.Node.SetParent(Node);
        value.slot = this;
        SetRenderOrderLayer(value.Node, y + ModifierRows, CageOrder);
        if (Colonies.Count > 0)
        {
            value.Transform.LocalPosition = MiddleOfFour;
            value.Transform.LocalScale = new Vector3(2, 2, 1);
        }
    }

    /// <summary>It stays where it is seen, and then moves towards its new cell.</summary>
    private void MoveBelow(IChip piece, Slot? former)
    {
        if (former != null && ReferenceEquals(piece.Node.Parent, former.Node))
        {
            // Both cells lie in the field, unturned: so much is exact.
            var place = piece.Transform.LocalPosition + former.Transform.LocalPosition - Transform.LocalPosition;
            piece.Node.SetParent(Node, keepWorld: false);
            piece.Transform.LocalPosition = place;
        }
        else if (!ReferenceEquals(piece.Node.Parent, Node))
        {
            piece.Node.SetParent(Node);
        }
    }
}
