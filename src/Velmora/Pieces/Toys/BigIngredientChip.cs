using Velmora.Board.Cells;
using Velmora.Board.Effects;
using Velmora.Board.Traits;

namespace Velmora.Pieces.Toys;

/// <summary>A toy as large as four cells. What lies under its top left cell doesn't collect it.</summary>
public sealed class BigIngredientChip : IngredientChip, IBigSize
{
    protected override int EffectRow => EffectRows.BearCollected;

    protected override bool IsOverHolder(Slot cell) => cell.Colonies.Exists(HasHolder);
}
