namespace Velmora.Tests.Interruptions;

/// <summary>What can come while a window is open.</summary>
internal enum Interruption
{
    BackKeyTwice,
    DoubleClick,
    EndOfEvent,
    Midnight,
    Letter,
    LatePurchase,
    OtherMachine,

    /// <summary>The server knows nobody any more who has logged in.</summary>
    ForgottenLogins,

    /// <summary>From now on he closes Facebook's window each time, or doesn't any more.</summary>
    ChangeOfMind,
    Sleep,
    OtherShape,
}
