using System.Globalization;
using Ostrel.Timing;
using Velmora.ClientCore.Timing;

namespace Velmora.ClientCore.Utilities;

/// <content>Times since 1970 by the player's clock, in seconds or milliseconds.</content>
public static partial class Utils
{
    private const int SecondsADay = 86400;

    public static long TotalSeconds() => (long)Math.Round(UnixTime.Now.TotalSeconds);

    public static long TotalMilliseconds() => (long)Math.Round(UnixTime.Now.TotalMilliseconds);

    public static DateTime Now() => Clock.UtcNow;

    public static DateTime ParseTime(long seconds) => UnixTime.FromSeconds(seconds);

    public static DateTime ParseTimeMilliSecond(long milliseconds) => UnixTime.FromMilliseconds(milliseconds);

    public static DateTime ParseTimeFromNow(long countdown) => Now().AddSeconds(countdown);

    /// <summary>Seconds until then; negative when it has passed.</summary>
    public static double Countdown(DateTime time) => (time - Now()).TotalSeconds;

    public static double Countdown(long seconds) => seconds - UnixTime.Now.TotalSeconds;

    public static double PastTime(DateTime time) => -Countdown(time);

    /// <summary>The number of the day, UTC.</summary>
    public static int GetDayBySeconds(long seconds) => (int)(seconds / SecondsADay);

    public static int GetDayInterval(long first, long second) => Math.Abs(GetDayBySeconds(first) - GetDayBySeconds(second));

    public static bool IsSameDay(long first, long second) => GetDayInterval(first, second) == 0;

    /// <summary>The last second of the player's day.</summary>
    public static long GetTomorrowTimestamp() =>
        TotalSeconds() + (long)Math.Round((Clock.LocalNow.Date.AddSeconds(SecondsADay - 1) - Clock.LocalNow).TotalSeconds);

    public static string GetDateString() => Clock.LocalNow.ToString("G", CultureInfo.CurrentCulture);

    /// <summary>The player's day as the saved game knows it, such as "20261224".</summary>
    public static string GetDayString() => Clock.LocalNow.ToString("yyyyMMdd", CultureInfo.InvariantCulture);

    /// <summary>Local time; the time zone's present distance from UTC holds for all dates.</summary>
    public static string GetTimeStampDateString(double timeStamp, string format) =>
        (UnixTime.FromMilliseconds((Int128)timeStamp) + Clock.TimeZone.GetUtcOffset(Now())).ToString(format, CultureInfo.CurrentCulture);

    /// <summary>
    /// Fills in a duration: "%d" days, "%h" hours, "%m" minutes, "%s" seconds, "%ms" milliseconds; "%hh" has two digits
    /// at least. A unit counts all, or what the next larger one leaves over if that is there.
    /// </summary>
    public static string GetTimeString(string format, long seconds)
    {
        format = format.Replace("%ms", format.Contains("%s") ? "0" : (seconds * 1000).ToString(CultureInfo.InvariantCulture));
        bool hasLarger = false;
        foreach (var (unit, length, limit) in (ReadOnlySpan<(string, int, int)>)[("d", SecondsADay, 0), ("h", 3600, 24), ("m", 60, 60), ("s", 1, 60)])
        {
            long amount = hasLarger ? seconds / length % limit : seconds / length;
            hasLarger = format.Contains("%" + unit);
            format = format
                .Replace("%" + unit + unit, amount.ToString("00", CultureInfo.InvariantCulture))
                .Replace("%" + unit, amount.ToString(CultureInfo.InvariantCulture));
        }

        return format;
    }
}
