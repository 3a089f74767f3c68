using Velmora.Board.Contents;
using Velmora.Economy.Wallet;
using Velmora.Level.Goals;
using Velmora.Level.Rules;
using Velmora.Level.Taps;
using Velmora.Pieces.Blockers;
using Velmora.Pieces.Specials;
using Velmora.Pieces.Toys;

namespace Velmora.Spare;

/// <summary>Which pieces belong only into levels of a kind, for tools that make levels.</summary>
public static class ExclusivePieces
{
    extension(ISlotContent piece)
    {
        public bool IsCompatibleWithGoal(ILevelGoal goal) => piece switch
        {
            IngredientHolder => goal is IngredientsGoal,
            Bubble or Glass or IceBubble => goal is CollectionGoal && StoreManager.Instance.GetMatchElementById(goal.info.goalId)?.prefabName == piece.Node.Name,
            _ => true,
        };

        /// <summary>Rockets and bombs come of taps.</summary>
        public bool IsCompatibleWith(LevelRule rule) => piece is not (CrossGrayBomb or GrayBomb) || rule is MatchClickRule;
    }
}
