using Velmora.Board.Cells;
using Velmora.Pieces.Effects;
using Velmora.Pieces.Traits;

namespace Velmora.Pieces.Toys;

/// <summary>A toy as large as four cells. What lies under its top left cell doesn't collect it.</summary>
public sealed class BigIngredientChip : IngredientChip, IBigSize
{
    protected override int EffectRow => EffectRows.BearCollected;

    protected override bool IsOverHolder(Slot cell) => cell.Colonies.Exists(HasHolder);
}
