namespace Velmora.ClientCore.Versions;

/// <summary>How the player's game compares with the one in the store.</summary>
public enum AppUpdateResult
{
    Newest = 0,

    /// <summary>There is a newer one.</summary>
    Suggested = 1,

    /// <summary>There is a newer one, and the server plays with no other.</summary>
    Force = 2,
}
