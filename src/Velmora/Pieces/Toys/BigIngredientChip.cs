using Velmora.Board.Cells;
using Velmora.Pieces.Traits;

namespace Velmora.Pieces.Toys;

/// <summary>A toy as large as four cells. What lies under its top left cell doesn't collect it.</summary>
public sealed class BigIngredientChip : IngredientChip, IBigSize
{
    protected override bool IsOverHolder(Slot cell) => cell.Colonies.Exists(HasHolder);
}
