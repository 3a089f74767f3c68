namespace Ostrel.Hosting;

/// <summary>Short messages that the desktop itself shows, for a player who has the game open but out of sight. Where it has none, nothing happens.</summary>
public interface INotices
{
    /// <summary>Shows a message after a while, unless it is cleared or the game ends before.</summary>
    /// <param name="id">Another message of the same id takes its place.</param>
    /// <param name="clicked">Called in the game when the player clicks it, which also brings the window to him. Only some desktops tell.</param>
    void Schedule(int id, TimeSpan delay, string title, string message, Action? clicked = null);

    /// <summary>Forgets one message, or takes it away if it is shown.</summary>
    void Cancel(int id);

    /// <summary>Forgets what is still to come, and takes away what is shown.</summary>
    void Clear();
}
