namespace Velmora.ClientCore.Settings;

/// <summary>How the test ads behave in development builds.</summary>
public enum TestAdMood
{
    Good,

    /// <summary>None can be loaded.</summary>
    Missing,

    /// <summary>They load, and then can't be shown.</summary>
    Fails,

    /// <summary>They close by themselves before their end.</summary>
    BreaksOff,

    /// <summary>Nobody hears whether they have loaded.</summary>
    Silent,
}
