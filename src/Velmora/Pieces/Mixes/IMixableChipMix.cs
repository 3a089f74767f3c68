/*
 * Hands the whole work of the mix to one of its two pieces. Prepare must run before Activate, as
 * it picks the leader and stores the steps that Destroying then returns. Those steps can be run
 * only once.
 */
using Ostrel.Routines;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Traits;

namespace Velmora.Pieces.Mixes;

/// <summary>One of the pieces leads, and tells what happens.</summary>
public sealed class IMixableChipMix : IChipMix
{
    private IEnumerator<Wait> logic = null!;

    public override void Prepare(IChip firstChip, IChip secondChip, List<Slot> combineSlots, IChip? clickChip)
    {
        base.Prepare(firstChip, secondChip, combineSlots, clickChip);
        // With equal priorities the second piece leads: 2 against 2 is not greater. It also leads
        // if neither is IMixable, which ends in the exception below.
        bool firstLeads = firstChip is IMixable first
            && (secondChip is not IMixable second || first.GetMixingLogicPriority() > second.GetMixingLogicPriority());
        var (leader, partner) = firstLeads ? (firstChip, secondChip) : (secondChip, firstChip);
        logic = leader is IMixable mixable
            ? mixable.Mixing(partner, clickChip, combineSlots)
            : throw new InvalidOperationException("IMixableChipMix: one of mixed chips must implement IMixable interface");
    }

    protected override IEnumerator<Wait> Destroying() => logic;
}
