namespace Velmora.Plugins.Attribution;

/// <param name="Token">The service's name for what has happened.</param>
/// <param name="Parameters">What else is to be said.</param>
public sealed record AdjustEvent(string Token, IReadOnlyDictionary<string, string> Parameters)
{
    /// <summary>Null for what has brought no money.</summary>
    public AdjustRevenue? Revenue { get; init; }
}
