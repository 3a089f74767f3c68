using Velmora.Board.Contents;
using Velmora.Level.Goals;
using Velmora.Pieces.Traits;

namespace Velmora.Pieces.Toys;

/// <summary>Marks a cell in which toys are collected.</summary>
public sealed class IngredientHolder : ISlotModifier, IGoalExclusive
{
    public bool IsCompatibleWithGoal(ILevelGoal goal) => goal is IngredientsGoal;
}
