namespace Velmora.Tests.Household;

/// <summary>What happens in an evening beside playing, buying, reading letters and choosing. Each can be left out.</summary>
[Flags]
internal enum FamilyAct
{
    None = 0,

    /// <summary>Answers take some seconds, or get lost after the server has done its work.</summary>
    Slow = 1,

    /// <summary>Somebody disconnects, and another person goes on at the machine, perhaps with an account of his own.</summary>
    Lend = 2,

    /// <summary>Something is bought, read or won right before the player connects, disconnects or is gone.</summary>
    Haste = 4,

    /// <summary>One machine gets the next release before the others.</summary>
    Update = 8,

    /// <summary>The computers have slept for so long that the login has to be renewed, and the player doesn't wait for that.</summary>
    Renew = 16,

    /// <summary>A data folder is brought back from earlier in the evening.</summary>
    Restore = 32,

    /// <summary>The server forgets all logins.</summary>
    Forget = 64,

    /// <summary>Somebody is asked which of two games to keep, and plays on at his other machine before he answers.</summary>
    Ponder = 128,

    /// <summary>Somebody wants to connect, and breaks off at Facebook.</summary>
    BreakOff = 256,

    All = Slow | Lend | Haste | Update | Renew | Restore | Forget | Ponder | BreakOff,
}
