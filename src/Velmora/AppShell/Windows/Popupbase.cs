using Velmora.AppShell.Services;
using Velmora.ClientCore.Timing;

namespace Velmora.AppShell.Windows;

/// <summary>What the rules share by which popups come up on their own.</summary>
public static class Popupbase
{
    public const int OneHourSeconds = 3600;

    /// <summary>The longest text of a time that can be right.</summary>
    public const int TimeStampLengthValve = 10;

    /// <summary>The level that the player has reached.</summary>
    public static int GetLevel() => ModuleCaller.GetLevel();

    /// <summary>Seconds since 1970, whatever the player's time zone.</summary>
    public static long GetTimestamp() => (long)UnixTime.Now.TotalSeconds;
}
