namespace Velmora.Tests.Net;

/// <summary>What a content server may do instead of what it is asked for.</summary>
public enum Whim
{
    None,

    /// <summary>Ends in the middle of the file.</summary>
    Cut,

    /// <summary>Falls silent in the middle of the file.</summary>
    Stall,

    /// <summary>Sends all from the beginning, whatever part is wanted.</summary>
    Whole,

    /// <summary>Sends a file of the same length, but another one.</summary>
    Other,

    /// <summary>Sends the file, and then goes on for ever.</summary>
    Endless,

    /// <summary>Has an error of its own.</summary>
    Refuse,
}
