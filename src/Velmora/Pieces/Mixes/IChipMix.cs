using Ostrel.Routines;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.ClientCore.Geometry;

namespace Velmora.Pieces.Mixes;

/// <summary>What two special pieces become together. It goes when its work is done.</summary>
public abstract class IChipMix : ILiveContent
{
    protected int2 position { get; private set; }

    /// <summary>Called while the pieces still stand, before they are taken off the board.</summary>
    public virtual void Prepare(IChip firstChip, IChip secondChip, List<Slot> combineSlots, IChip? clickChip) =>
        position = (clickChip == null ? secondChip : clickChip).slot!.position;

    /// <summary>Lets it do its work; until that is done, the board stands still.</summary>
    public void Activate() => StartRoutine(Process());

    protected abstract IEnumerator<Wait> Destroying();

    private IEnumerator<Wait> Process()
    {
        ISlotContent.gravityLockers.Add(this);
        Slot.forceOccupy(nameof(IChipMix), Slot.allActive.Values);
        try
        {
            yield return Wait.For(Destroying());
        }
        finally
        {
            Slot.release(nameof(IChipMix));
            ISlotContent.gravityLockers.Remove(this);
        }

        Kill();
    }
}
