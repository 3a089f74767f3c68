/*
 * Carries an error text, empty until Data sets it and returns the event for firing.
 */
namespace Velmora.ClientCore.Announcements.Events;

public sealed class ConnectResServerFailEvent : Subject<ConnectResServerFailEvent>
{
    public string Error { get; set; } = "";

    public ConnectResServerFailEvent Data(string error)
    {
        Error = error;
        return this;
    }
}
