namespace Velmora.Plugins.Configuration;

/// <param name="key">What the game calls it.</param>
/// <param name="value">What the service calls it.</param>
public sealed record KVPair(string key, string value);
