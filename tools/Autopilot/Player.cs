namespace Autopilot;

/// <summary>Who plays.</summary>
public enum Player
{
    /// <summary>Waits until the board rests, then takes the tap that clears most of what the goals want.</summary>
    Best,

    /// <summary>The same, but easily distracted: every fourth tap is any. Most like a person.</summary>
    Casual,

    /// <summary>Lets the game play by itself.</summary>
    Automatic,

    /// <summary>Waits, too, and makes any move.</summary>
    Careless,

    /// <summary>Taps anywhere at any time.</summary>
    Hasty,

    /// <summary>The same with boosters: takes them along, and uses them or puts them back at any time.</summary>
    Lavish,
}
