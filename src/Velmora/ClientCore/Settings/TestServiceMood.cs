namespace Velmora.ClientCore.Settings;

/// <summary>How the stand-ins for outside services behave in development builds.</summary>
public enum TestServiceMood
{
    Good,
    Fails,

    /// <summary>As if the player had closed the service's own window.</summary>
    Cancelled,

    /// <summary>Never answers.</summary>
    Silent,
}
