namespace Velmora.Level.Rules;

/// <summary>What a level is about to do.</summary>
public enum PlayingMode
{
    /// <summary>No session runs.</summary>
    NA = 0,

    /// <summary>The board is idle and waits for a tap.</summary>
    Wait = 1,

    /// <summary>A move has been made.</summary>
    Matching = 2,

    /// <summary>Only reported while a booster lets pieces fall.</summary>
    Gravity = 3,

    /// <summary>Its consequences settle, and blockers do their part.</summary>
    Reaction = 4,

    TargetChecking = 5,

    /// <summary>The end of a move, where a dead board is mended.</summary>
    Shuffle = 6,

    ResourceChecking = 7,
    Bonus = 8,
    YouWin = 9,
    YouLose = 10,
    Booster = 11,
}
