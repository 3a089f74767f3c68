namespace Velmora.Board.Contents;

/// <summary>Something that belongs to the cell itself, beside its chip; a cell can have several.</summary>
public abstract class ISlotModifier : ISlotContent;
