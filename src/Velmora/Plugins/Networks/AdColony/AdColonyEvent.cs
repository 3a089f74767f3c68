namespace Velmora.Plugins.Networks.AdColony;

public enum AdColonyEvent
{
    /// <summary>From now on the client takes requests.</summary>
    ConfigureCompleted,
    RequestCompleted,
    RequestFailed,
    Opened,
    Closed,
    Rewarded,
}
