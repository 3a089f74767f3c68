namespace Velmora.Plugins.Configuration;

public sealed class AdjustConfigInfo : PluginsInfoBase
{
    public string appToken = "";

    /// <summary>Such as "purchase".</summary>
    public List<KVPair> events = [];

    /// <summary>Ways by which players come to the game: "Invite" and "Share".</summary>
    public List<KVPair> trackers = [];

    /// <summary>The service's name for an event; empty when it has none.</summary>
    public string GetValue(string key) => Find(events, key);

    /// <inheritdoc cref="GetValue"/>
    public string GetTrackerToken(string name) => Find(trackers, name);

    private static string Find(List<KVPair> pairs, string key) => pairs.Find(pair => pair.key == key)?.value ?? "";
}
