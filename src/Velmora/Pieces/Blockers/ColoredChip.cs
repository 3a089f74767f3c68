using Ostrel.Templates;
using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.Board.Play;
using Velmora.Pieces.Chips;
using Velmora.Pieces.Traits;

namespace Velmora.Pieces.Blockers;

/// <summary>A piece that falls and that a tile of its own colour breaks when it is cleared beside it.</summary>
/// <param name="endRow">What is seen and heard then.</param>
public abstract class ColoredChip(int endRow) : IChip, IColored, IDestroyable, INeedToBeSetup, IWitness
{
    [RuntimeOnly]
    public ItemColor color { get; set; } = ItemColor.Unknown;

    public abstract void OnSetupByContentInfo(Slot slot, SlotContent info);

    public void OnSetup(Slot slot) => Repaint(this, SessionInfo.current.GetColor(color));

    public void OnContentDestroyed(ISlotContent content)
    {
        if (HasOwnColour(content))
        {
            HitIfBeside(content);
        }
    }

    public override void OnStartDestroying() => Burst(endRow);
}
