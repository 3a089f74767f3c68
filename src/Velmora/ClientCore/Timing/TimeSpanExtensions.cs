using System.Globalization;
using Velmora.ClientCore.Utilities;

namespace Velmora.ClientCore.Timing;

/// <summary>Texts for seconds; negative ones count as none.</summary>
public static class TimeSpanExtensions
{
    /// <summary>"25:00:00"</summary>
    public static string GetTimeStringByHourMinSec(long sec) => Utils.GetTimeString("%hh:%mm:%ss", Math.Max(sec, 0));

    /// <summary>"1D:01:01:01"</summary>
    public static string GetTimeStringBy_DHMS(long sec) => Utils.GetTimeString("%dD:%hh:%mm:%ss", Math.Max(sec, 0));

    /// <summary>The date so many seconds after the beginning of 1970: "2026/5/4 09:00:00"</summary>
    public static string GetDateTimeString(long sec) => Utils.ParseTime(sec).ToString("yyyy/M/d HH:mm:ss", CultureInfo.InvariantCulture);
}
