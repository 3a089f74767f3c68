using Ostrel.Timing;

namespace Ostrel.Windowless;

/// <summary>A wall clock that stands still until it is moved.</summary>
public sealed class ManualClock : IWallClock
{
    public DateTime UtcNow { get; set; } = new(2026, 5, 4, 9, 0, 0, DateTimeKind.Utc);

    public TimeZoneInfo TimeZone { get; set; } = TimeZoneInfo.Utc;

    public void Advance(TimeSpan time) => UtcNow += time;
}
