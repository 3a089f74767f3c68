namespace Velmora.Board.Contents;

/// <summary>How a piece came to the board.</summary>
public enum GenerateType
{
    Common = 0,

    /// <summary>A colour bomb made it out of a tile.</summary>
    Mix = 1,

    Bonus = 2,
}
