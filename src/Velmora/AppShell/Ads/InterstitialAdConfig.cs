using System.Text.Json.Serialization;

namespace Velmora.AppShell.Ads;

/// <summary>When the game may show a picture between its screens.</summary>
/// <param name="unlock_level">Only to players above this level.</param>
/// <param name="cd">Seconds between the end of one and the next.</param>
/// <param name="background_time_length">Who comes back after more seconds than these may see one.</param>
/// <param name="limit_per_day">How many on one day.</param>
public sealed record InterstitialAdConfig(
    int unlock_level,
    [property: JsonPropertyName("CD")] int cd,
    int background_time_length,
    int limit_per_day);
