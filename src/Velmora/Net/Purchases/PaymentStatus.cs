namespace Velmora.Net.Purchases;

/// <summary>How far a payment has come. The numbers are saved.</summary>
public enum PaymentStatus
{
    /// <summary>The server knows of it, or the store has told of a purchase.</summary>
    PREPARED = 0,

    /// <summary>It is paid for, and the server is asked whether that is true.</summary>
    BEFORE_VERIFIED = 1,

    /// <summary>The player has the goods.</summary>
    VERIFIED = 2,

    /// <summary>The server says that nothing was paid.</summary>
    VERIFYFAILED = 3,

    FULFILLED = 4,
}
