using Ostrel.Hosting;
using Ostrel.Timing;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.ClientCore.Timing;
using VornixSDK.Network.API.Protocol;

namespace Velmora.ClientCore.Machine;

/// <summary>Facts about the player's device, as the server and the analytics want them.</summary>
public static class DeviceHelper
{
    private static IDevice Device => RunningGame.Current.Host.Device;

    /// <summary>By which the server knows the player's device: it stays with the saved game, whatever becomes of the machine.</summary>
    public static string GetDeviceId()
    {
        var common = StorageManager.Instance.TryGetStorage<StorageCommon>();
        if (common == null)
        {
            return Device.UniqueId;
        }

        if (common.DeviceId.Length == 0)
        {
            common.DeviceId = Device.UniqueId;
        }

        return common.DeviceId;
    }

    public static string GetDeviceType() => VornixNativeBridge.getDeviceType();

    public static string GetDeviceModel() => Device.Model;

    public static string GetCPU() => Device.Processor;

    /// <summary>In megabytes.</summary>
    public static long GetTotalMemory() => Device.MemoryInMegabytes;

    /// <summary>The name together with the version.</summary>
    public static string GetOSName() => Device.OperatingSystem;

    public static string GetOSVersion() => Device.OperatingSystem;

    /// <summary>Such as "English" or "ChineseSimplified".</summary>
    public static string GetLanguage() => Device.Language;

    public static string GetRegion() => Device.Language;

    public static string GetCountry() => Device.Language;

    public static string GetTimezone() => Clock.TimeZone.StandardName is { Length: > 0 } name ? name : "UNKNOWN";

    /// <summary>Of the whole screen, not of the window: "1920 x 1080 @ 60Hz".</summary>
    public static string GetResolution()
    {
        var screen = Device.Screen;
        return FormattableString.Invariant($"{screen.Width} x {screen.Height} @ {screen.RefreshRate}Hz");
    }

    /// <summary>How the game server is reached: one inside the game counts as near, cable or not.</summary>
    public static NetworkStatus GetNetworkStatus() => SdkContext.Current.Server.NetworkStatus;

    /// <summary>The server knows no desktops.</summary>
    public static Platform GetPlatform() => Platform.Google;

    public static string GetPlatformString() => "Google";

    public static string GetLocalIp() => "0.0.0.0";

    /// <summary>Since 1970, by the player's clock.</summary>
    public static ulong CurrentTimeMillis() => (ulong)UnixTime.Now.TotalMilliseconds;

    public static string GetAppVersion() => VornixNativeBridge.GetVersionName();

    /// <summary>Whether it is a program of its own, not a page in a browser.</summary>
    public static bool IsNative() => true;

    /// <summary>For the services, who know no desktops.</summary>
    public static bool IsIOSOrAndroid() => true;

    /// <summary>What the link said that has opened the game.</summary>
    public static string GetSchemeParams() => "";

    /// <summary>Has the desktop show a message after a while.</summary>
    public static void ScheduleLocalNotification(int id, string title, string message, int seconds) =>
        RunningGame.Current.Host.Notices.Schedule(id, TimeSpan.FromSeconds(seconds), title, message);

    public static void CancelNotification(int id) => RunningGame.Current.Host.Notices.Cancel(id);
}
