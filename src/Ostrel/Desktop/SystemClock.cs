/*
 * Gives the system's current UTC time, read at each access, and its local time zone.
 */
using Ostrel.Timing;

namespace Ostrel.Desktop;

internal sealed class SystemClock : IWallClock
{
    public DateTime UtcNow => DateTime.UtcNow;

    public TimeZoneInfo TimeZone => TimeZoneInfo.Local;
}
