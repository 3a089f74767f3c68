/*
 * Narrows the inherited goal to BigIngredientChip; subscribing, counting and the flight stay as
 * inherited.
 */
using Velmora.Board.Contents;
using Velmora.Pieces.Toys;

namespace Velmora.Level.Goals;

/// <summary>The same with large toys.</summary>
public sealed class BigIngredientsGoal : IngredientsGoal
{
    protected override bool IsTarget(ISlotContent piece) => piece is BigIngredientChip;
}
