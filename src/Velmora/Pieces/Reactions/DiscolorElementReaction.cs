/*
 * Runs once the board has settled after a move and turns every cube that stands in a slot without
 * a cage, or with one that is already breaking.
 */
using Velmora.Board.Contents;
using Velmora.Board.Effects;
using Velmora.Pieces.Blockers;

namespace Velmora.Pieces.Reactions;

/// <summary>Cubes take their next colour, all together. Those in cages keep theirs.</summary>
public sealed class DiscolorElementReaction : Reaction
{
    public override void React()
    {
        bool hasChanged = false;
        foreach (var cube in ILiveContent.GetAll<DiscolorElement>(static cube => cube.slot is { cage: null or { destroying: true } }))
        {
            // The call stands on the right of |=, which doesn't short-circuit, so later cubes
            // still turn after the first success.
            hasChanged |= cube.ElementDiscolor();
        }

        if (hasChanged)
        {
            EffectManager.PlaySound(EffectRows.CubeTurns);
        }
    }
}
