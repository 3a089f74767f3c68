namespace Velmora.ClientCore.Settings;

/// <summary>How the test store treats purchases in development builds.</summary>
public enum TestStoreMood
{
    Good,
    Fails,

    /// <summary>Takes its time.</summary>
    Waits,

    /// <summary>Says that the purchase is pending, and delivers when nobody waits for it any more.</summary>
    DeliversLate,
    DeliversTwice,
}
