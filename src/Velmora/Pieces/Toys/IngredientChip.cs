using System.Globalization;
using Ostrel.Routines;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.Board.Designs.Editor;
using Velmora.Board.Effects;
using Velmora.Board.Traits;

namespace Velmora.Pieces.Toys;

/// <summary>A toy that wants down. Nothing harms it, and it is collected as soon as it lies on a holder.</summary>
[SlotTagRenderer('I', ConsoleColor.Black, ConsoleColor.Cyan, 2)]
public class IngredientChip : IChip, IDestroyable, IBusy
{
    private static readonly string FallsInHere = string.Format(CultureInfo.InvariantCulture, GeneratedWithCondition.keyFormat, "Ingredient");

    /// <summary>The move goes on until it is known whether the toy is collected.</summary>
    public bool isBusy => isActiveContent && !destroying && slot is { cage: null } cell && (IsOverHolder(cell) || cell.WillSink());

    /// <summary>What is seen and heard when it is collected.</summary>
    protected virtual int EffectRow => EffectRows.DuckCollected;

    /// <summary>Where toys may fall in.</summary>
    public static bool IsTagVisible(SlotSettings slot) => slot.GetSlotContent("Generator") is { } generator
        && generator.HasParameter(FallsInHere) && generator[FallsInHere].Bool;

    public override void Hit(HitReason reason, ILiveContent? from)
    {
        if (slot is { } cell && IsOverHolder(cell))
        {
            base.Hit(reason, null);
        }
    }

    public override void OnStartDestroying() => ShowBlow(EffectRow);

    /// <summary>By now its goal has taken it.</summary>
    public IEnumerator<Wait> Destroying()
    {
        LeapOff();
        yield break;
    }

    protected override void OnRest()
    {
        if (slot is { cage: null })
        {
            Hit(HitReason.Reaction, null);
        }
    }

    /// <param name="cell">Its own.</param>
    protected virtual bool IsOverHolder(Slot cell) => HasHolder(cell);

    protected static bool HasHolder(Slot cell) => cell.CheckModifier(static modifier => modifier is IngredientHolder);
}
