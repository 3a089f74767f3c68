namespace Velmora.ClientCore.Announcements.Events;

/// <summary>The server's copy has taken the place of the saved game.</summary>
public sealed class ProfileReplacedEvent : Subject<ProfileReplacedEvent>
{
    /// <summary>Whether that copy belongs to no player.</summary>
    public bool clear { get; set; }

    public ProfileReplacedEvent Data(bool clear)
    {
        this.clear = clear;
        return this;
    }
}
