namespace Velmora.ClientCore.Announcements.Events;

/// <summary>The choice between the two saved games has been made.</summary>
public sealed class ProfileResolvedEvent : Subject<ProfileResolvedEvent>
{
    /// <summary>Whether the server's copy was taken.</summary>
    public bool server { get; set; }

    public ProfileResolvedEvent Data(bool server)
    {
        this.server = server;
        return this;
    }
}
