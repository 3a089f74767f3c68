namespace Velmora.ClientCore.Announcements.Events;

/// <summary>The server is asked whether there is a newer version.</summary>
public sealed class CheckUpdateEvent : Subject<CheckUpdateEvent>
{
    public CheckUpdateEventType checkUpdateEventType { get; set; }

    /// <summary>Whether there is one; known when the check has finished.</summary>
    public bool result { get; set; }

    /// <summary>The name of the error when the check has failed.</summary>
    public string? errno { get; set; }

    public CheckUpdateEvent Data(CheckUpdateEventType checkUpdateEventType, bool result, string? errno)
    {
        (this.checkUpdateEventType, this.result, this.errno) = (checkUpdateEventType, result, errno);
        return this;
    }
}
