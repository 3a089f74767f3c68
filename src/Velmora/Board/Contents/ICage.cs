namespace Velmora.Board.Contents;

/// <summary>A fixed piece laid over what its cell holds; it takes the hits.</summary>
public abstract class ICage : ISlotContent
{
    /// <summary>Whether the cell may keep a chip and a block under it.</summary>
    public abstract bool CanItContainChip();
}
