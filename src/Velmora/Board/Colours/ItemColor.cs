namespace Velmora.Board.Colours;

/// <summary>The colour of a piece. Levels store the names and the numbers.</summary>
public enum ItemColor
{
    Red = 0,
    Green = 1,
    Blue = 2,
    Yellow = 3,
    Purple = 4,
    Orange = 5,

    /// <summary>Not yet chosen: the level gives one.</summary>
    Unknown = 100,

    Uncolored = 101,

    /// <summary>Matches every colour.</summary>
    Universal = 102,
}
