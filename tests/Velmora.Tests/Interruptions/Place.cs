namespace Velmora.Tests.Interruptions;

/// <summary>Where a player can go on by himself, with no window before him.</summary>
internal enum Place
{
    /// <summary>Something is open, or he is on his way.</summary>
    None,
    Title,
    Rooms,
    Home,
    Level,
}
