using Ostrel.Timing;

namespace Velmora.ClientCore.Timing;

/// <summary>Dates as servers count them: from the beginning of 1970, UTC.</summary>
public static class UnixTime
{
    /// <summary>By the player's clock.</summary>
    public static TimeSpan Now => Clock.UtcNow - DateTime.UnixEpoch;

    /// <summary>
    /// For what is stored about the past, such as a start or when something was done last. A moment that lies ahead was
    /// written by a wrong clock and counts as now: store it again, or the player waits until it has come.
    /// </summary>
    public static int NotAhead(int seconds) => Math.Min(seconds, (int)Now.TotalSeconds);

    public static DateTime FromSeconds(Int128 seconds) => FromTicks(seconds * TimeSpan.TicksPerSecond);

    public static DateTime FromMilliseconds(Int128 milliseconds) => FromTicks(milliseconds * TimeSpan.TicksPerMillisecond);

    /// <summary>What lies outside the calendar gives its first or last moment: such values stand for "always" and "never".</summary>
    public static DateTime FromTicks(Int128 ticks) => new(
        (long)Int128.Clamp(ticks + DateTime.UnixEpoch.Ticks, DateTime.MinValue.Ticks, DateTime.MaxValue.Ticks), DateTimeKind.Utc);
}
