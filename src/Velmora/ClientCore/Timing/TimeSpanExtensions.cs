using System.Globalization;
using Velmora.ClientCore.Utilities;

namespace Velmora.ClientCore.Timing;

/// <summary>Texts for seconds; negative ones count as none.</summary>
public static class TimeSpanExtensions
{
    /// <summary>"25:00:00"</summary>
    public static string GetTimeStringByHourMinSec(long sec)
    {
        sec = Math.Max(sec, 0);
        return string.Create(CultureInfo.InvariantCulture, $"{sec / 3600:D2}:{sec / 60 % 60:D2}:{sec % 60:D2}");
    }

    /// <summary>"1D:01:01:01"</summary>
    public static string GetTimeStringBy_DHMS(long sec)
    {
        sec = Math.Max(sec, 0);
        return string.Create(CultureInfo.InvariantCulture, $"{sec / 86400}D:{sec / 3600 % 24:D2}:{sec / 60 % 60:D2}:{sec % 60:D2}");
    }

    /// <summary>The date so many seconds after the beginning of 1970: "2026/5/4 09:00:00"</summary>
    public static string GetDateTimeString(long sec) => Utils.ParseTime(sec).ToString("yyyy/M/d HH:mm:ss", CultureInfo.InvariantCulture);
}
