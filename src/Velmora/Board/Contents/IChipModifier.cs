using Ostrel.Scenes;
using Ostrel.Templates;
using Velmora.Board.Cells;

namespace Velmora.Board.Contents;

/// <summary>A cover laid over one piece, which it moves with.</summary>
public abstract class IChipModifier : ISlotContent
{
    /// <summary>What it covers.</summary>
    [RuntimeOnly]
    public ISlotContent? slotContent { get; set; }

    /// <summary>That of the piece.</summary>
    [Living]
    public override Slot? slot => slotContent.Alive()?.slot;
}
