namespace Velmora.ClientCore.Machine;

/// <summary>The analytics get the name as text.</summary>
public enum NetworkStatus
{
    Unknown,
    NoNetwork,
    Cellular,
    Wifi,
}
