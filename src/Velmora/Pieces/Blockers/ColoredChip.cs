using Ostrel.Templates;
using Velmora.Board.Colours;
using Velmora.Board.Contents;
using Velmora.Board.Traits;

namespace Velmora.Pieces.Blockers;

/// <summary>A piece that falls and that a tile of its own colour breaks when it is cleared beside it.</summary>
/// <param name="endRow">What is seen and heard then.</param>
public abstract class ColoredChip(int endRow) : IChip, IPainted, IDestroyable, IWitness
{
    [RuntimeOnly]
    public ItemColor color { get; set; } = ItemColor.Unknown;

    public void OnContentDestroyed(ISlotContent content)
    {
        if (HasOwnColour(content))
        {
            HitIfBeside(content);
        }
    }

    public override void OnStartDestroying() => Burst(endRow);
}
