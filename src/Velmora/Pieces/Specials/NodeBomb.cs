using Ostrel.Routines;
using Ostrel.Scenes;
using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Contents;
using Velmora.Board.Play;
using Velmora.Board.Traits;

namespace Velmora.Pieces.Specials;

/// <summary>What colour bombs have in common: they clear all pieces of one colour, or turn them into their partner's kind.</summary>
public abstract class NodeBomb : SpecialPiece, IMixable
{
    /// <summary>Of two that could lead a combination the higher one does.</summary>
    public int mixingPriority;

    [Ostrel.Templates.RuntimeOnly]
    public ItemColor targetColor { get; set; } = ItemColor.Unknown;

    public override int BonusCoins => 2;

    public int GetMixingLogicPriority() => mixingPriority;

    /// <summary>It depends on what the colour bomb finds, so nobody can say.</summary>
    public override List<Slot>? GetExplodeScope() => null;

    public abstract IEnumerator<Wait> Mixing(IChip? secondChip, IChip? clickChip, List<Slot>? combineSlots);

    public override IEnumerator<Wait> Destroying()
    {
        Project.onSpecialWorks.Call(this);
        return Mixing(null, null, null);
    }

    /// <summary>The cells on which it works.</summary>
    public List<Slot> GetTargets(IChip? secondChip) => [.. Slot.allActive.Values.Where(cell => IsTarget(cell, secondChip))];

    protected virtual bool IsTarget(Slot cell, IChip? secondChip) =>
        secondChip is NodeBomb ? cell.GetCurrentContent() is IDestroyable : cell.color == targetColor;

    /// <summary>Turns a plain tile into a special piece.</summary>
    [Living]
    protected static ISlotContent? EmitBomb(Slot slot, IChip bombReference, ItemColor color)
    {
        if (slot.GetCurrentContent() is not (IChip and IDefaultSlotContent)
            || FieldAssistant.main.Add(bombReference, slot, color, HitReason.BombExplosion) is not { } bomb)
        {
            return null;
        }

        bomb.generateType = GenerateType.Mix;
        return bomb;
    }

    /// <summary>Its own colour, else its partner's, else any of the level.</summary>
    protected void ChooseColor(IChip? secondChip)
    {
        if (!targetColor.IsPhysicalColor() && secondChip is IColored partner)
        {
            targetColor = partner.color;
        }

        if (!targetColor.IsPhysicalColor())
        {
            targetColor = BoardState.current.GetRandomColor();
        }
    }
}
