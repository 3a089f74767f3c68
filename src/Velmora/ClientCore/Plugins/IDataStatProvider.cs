namespace Velmora.ClientCore.Plugins;

/// <summary>A service that counts what players do, and knows where they come from.</summary>
public abstract class IDataStatProvider : IServiceProvider
{
    public abstract void Initialize();

    /// <param name="info">What there is to say about it, as a JSON object.</param>
    public abstract void TrackEvent(string eventId, long secondsInUTC, string info);

    /// <summary>By which the service knows this installation; empty until it does.</summary>
    public abstract string GetTrackeeID();

    /// <summary>A link by which the service notices who comes through it.</summary>
    /// <param name="name">"Invite" or "Share".</param>
    public abstract string GetTrackerUrl(string name);
}
