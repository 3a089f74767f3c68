namespace Velmora.Board.Contents;

/// <summary>A fixed piece laid over what its cell holds; it takes the hits.</summary>
public abstract class ICage : ISlotContent;
