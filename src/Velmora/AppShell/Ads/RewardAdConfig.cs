using System.Text.Json.Serialization;

namespace Velmora.AppShell.Ads;

/// <summary>When the game offers lives for a video.</summary>
/// <param name="limit_per_day">How many on one day.</param>
/// <param name="show_ad_min_energy">To players who have no more lives than these.</param>
/// <param name="video_recover_energy_count">The lives for one video.</param>
public sealed record RewardAdConfig(
    int limit_per_day,
    int show_ad_min_energy,
    [property: JsonPropertyName("one_video_add_energy_count")] int video_recover_energy_count);
