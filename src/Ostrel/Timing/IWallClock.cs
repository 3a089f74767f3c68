/*
 * Gives Clock the UTC time and the zone from which it works out local time.
 */
namespace Ostrel.Timing;

public interface IWallClock
{
    DateTime UtcNow { get; }

    TimeZoneInfo TimeZone { get; }
}
