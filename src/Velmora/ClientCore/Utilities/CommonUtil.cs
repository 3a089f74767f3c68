using System.Globalization;
using System.Text;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Machine;
using Velmora.ClientCore.Timing;

namespace Velmora.ClientCore.Utilities;

/// <summary>Server time, the times of events, and texts for durations.</summary>
public static class CommonUtil
{
    private const string InvitePage = "share/invite/index.html";

    public static readonly DateTime UtcStartTime = DateTime.UnixEpoch;

    /// <summary>The game's Facebook application id, a setting of the build.</summary>
    public static string FBid => AppContext.GetData("FacebookAppId") as string ?? "";

    /// <summary>What an invitation shows in a messenger.</summary>
    public static string InvitePicture => SdkContext.Current.ContentServer + "res/share/invite/invite_share.jpg";

    public static long ServerTimeMillsecond() => (long)DeviceHelper.CurrentTimeMillis() + SdkContext.Current.ServerTimeOffset;

    public static long ServerTimeSecond() => ServerTimeMillsecond() / 1000;

    /// <summary>The date is taken as it stands, whatever its time zone.</summary>
    public static long DateTime2Seconds(DateTime time) => (long)Math.Round((time - DateTime.UnixEpoch).TotalSeconds);

    public static DateTime Millisecond2Datetime(ulong utc) => UnixTime.FromMilliseconds(utc);

    public static DateTime Second2Datetime(ulong utc) => UnixTime.FromSeconds(utc);

    /// <summary>Whether the server's time lies between both, in whole seconds; the first and the last one count.</summary>
    public static bool IsActivityTimeZone(DateTime start, DateTime end)
    {
        long now = ServerTimeSecond();
        return DateTime2Seconds(start) <= now && now <= DateTime2Seconds(end);
    }

    public static bool IsActivityEndZone(DateTime end) => ServerTimeSecond() >= DateTime2Seconds(end);

    /// <summary>The time that is left, or "Finished".</summary>
    public static string CountDown(DateTime endTime, out bool isCountEnd)
    {
        long left = DateTime2Seconds(endTime) - ServerTimeSecond();
        isCountEnd = left < 1;
        return isCountEnd ? "Finished" : SecondToTimeFormat((int)Math.Min(left, int.MaxValue));
    }

    /// <summary>"01:02:05", or "02:05" for less than an hour.</summary>
    public static string SecondToTimeFormat(int second) => Utils.GetTimeString(second / 3600 == 0 ? "%mm:%ss" : "%hh:%mm:%ss", second);

    /// <summary>Hours and minutes in the player's language, as far as there are any.</summary>
    public static string TimeFormatForInfiniteLife(int second) => TimeFormat(
        second - (second % 60),
        SdkContext.Current.LocalizedString("&key.UI_HUD_CURRENCY_Energies_Hour"),
        SdkContext.Current.LocalizedString("&key.UI_HUD_CURRENCY_Energies_Minute"));

    /// <summary>"1H2M05S", without the parts that are zero.</summary>
    public static string TimeFormat(int secondTime) => TimeFormat(secondTime, "H", "M");

    /// <summary>With two digits at least.</summary>
    public static string fillFormat(int value) => value <= 9 ? $"0{value}" : value.ToString(CultureInfo.InvariantCulture);

    /// <summary>What stands before the first colon.</summary>
    public static string ParseId(string id) => id.Split(':', 2)[0];

    public static byte[] ToBytes(string? text) => Encoding.UTF8.GetBytes(text ?? "");

    public static string ToBase64String(string? text) => Convert.ToBase64String(ToBytes(text));

    public static string UnBase64String(string? text) => Encoding.UTF8.GetString(Convert.FromBase64String(text ?? ""));

    /// <summary>The link by which the player invites others ("Invite") or shows them a room ("Share").</summary>
    public static string CombineUrl(string urlName)
    {
        var context = SdkContext.Current;
        string player = context.PlayerId.ToString(CultureInfo.InvariantCulture);
        string deepLink = $"velmora://b?route={InvitePage}&invitor={player}";
        if (context.DataProvider?.GetTrackerUrl(urlName) is not { Length: > 0 } tracker)
        {
            return deepLink;
        }

        string redirect = urlName == "Invite" ? "" : "&redirect=" + Uri.EscapeDataString(context.ContentServer + InvitePage);
        return $"{tracker}?label={player}{redirect}&deeplink={Uri.EscapeDataString(deepLink)}";
    }

    /// <summary>The services know no desktops.</summary>
    public static bool isAndroid() => true;

    public static void Log(string message) => Ostrel.Hosting.Log.Info(message);

    private static string TimeFormat(int time, string hour, string minute)
    {
        var (hours, minutes, seconds) = (time / 3600, time % 3600 / 60, time % 60);
        return (hours > 0 ? $"{hours}{hour}" : "") + (minutes > 0 ? $"{minutes}{minute}" : "") + (seconds > 0 ? $"{seconds:d2}S" : "");
    }
}
