/*
 * An announcement with an error text; Data stores it and returns the same instance for chaining.
 */
using Velmora.ClientCore.Announcements;

namespace Velmora.Spare;

public sealed class ConnectResServerFailEvent : Subject<ConnectResServerFailEvent>
{
    public string Error { get; set; } = "";

    public ConnectResServerFailEvent Data(string error)
    {
        Error = error;
        return this;
    }
}
