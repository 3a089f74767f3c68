namespace Autopilot;

/// <summary>Who plays.</summary>
public enum Player
{
    /// <summary>Waits until the board rests, then makes the move that the game itself thinks best.</summary>
    Best,

    /// <summary>The same, but easily distracted: every fourth move is any. Most like a person.</summary>
    Casual,

    /// <summary>Waits, too, and makes any move.</summary>
    Careless,

    /// <summary>Taps anywhere at any time.</summary>
    Hasty,
}
