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
    Sleep,
    OtherShape,
}
