namespace Velmora.Economy.Shop;

/// <summary>What becomes of the offer of the starter pack; the numbers are saved.</summary>
public enum StarterPackState
{
    Undecided = 0,

    /// <summary>The player was past the beginning when the game first asked: he gets the offer even if he has paid before.</summary>
    Promised = 1,

    /// <summary>He has paid before, or has the pack.</summary>
    Settled = 2,
    Running = 3,
    Bought = 4,
    Over = 5,

    /// <summary>He was far beyond it when the game first asked.</summary>
    TooLate = 6,
}
