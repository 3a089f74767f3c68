namespace Velmora.Board.Contents;

/// <summary>A fixed piece that stands in place of its cell's chip.</summary>
public abstract class IBlock : ISlotContent
{
    /// <summary>Whether the cell may keep a chip under it.</summary>
    public virtual bool CanItContainChip() => false;
}
