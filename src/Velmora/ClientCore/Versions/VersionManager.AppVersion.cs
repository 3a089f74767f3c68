/*
 * Asks the game server for the lowest supported version code and compares it with the installed
 * game's. CheckAppVersion either answers at once or sends the request, whose reply goes through
 * Compare before the callback hears the result. Tell announces the stages of a request that is
 * really sent as events. The time of the last check is shared with EndProtect, which clears it.
 */
using System.Globalization;
using System.Text.Json;
using Ostrel.Hosting;
using Ostrel.Timing;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Announcements;
using Velmora.ClientCore.Announcements.Events;
using Velmora.ClientCore.Machine;
using Velmora.ClientCore.Utilities;
using VornixSDK.Network.API.Protocol;

namespace Velmora.ClientCore.Versions;

/// <content>Whether the game itself is too old.</content>
public sealed partial class VersionManager
{
    private const float checkAppVersionCD = 86400;

    /// <summary>
    /// Negative while no check counts, so that the next call may ask the server.
    /// </summary>
    private double lastCheckAppVersionTime = -1;

    /// <summary>Asks the game server, once a day at most. The answer comes exactly once; when the server can't tell, the game counts as new.</summary>
    public void CheckAppVersion(Action<AppUpdateResult> callback)
    {
        if (OfflineMode || ProtectMode || (lastCheckAppVersionTime >= 0 && Clock.Now - lastCheckAppVersionTime < checkAppVersionCD))
        {
            callback(AppUpdateResult.Newest);
            return;
        }

        // Set before the reply, so a failed request also uses up the day, and calls made while
        // waiting get Newest at once.
        lastCheckAppVersionTime = Clock.Now;
        Tell(CheckUpdateEventType.CHECK_UPDATE_EVENT_TYPE_START);
        SdkContext.Current.Server.Send<SGetConfig>(
            new CGetConfig { Route = "minSupportAppVer" },
            reply =>
            {
                var result = Compare(reply.Config?.Json ?? "");
                callback(result);
                Tell(CheckUpdateEventType.CHECK_UPDATE_EVENT_TYPE_FINISH, result != AppUpdateResult.Newest);
            },
            (code, _, _) =>
            {
                Tell(CheckUpdateEventType.CHECK_UPDATE_EVENT_TYPE_FAILURE, errno: code.ToString());
                callback(AppUpdateResult.Newest);
            });
    }

    private static void Tell(CheckUpdateEventType type, bool result = false, string? errno = null) =>
        EventManager.Instance.Trigger<CheckUpdateEvent>().Data(type, result, errno).Trigger();

    /// <summary>The server may write numbers, switches and whole objects as texts, too.</summary>
    private static AppUpdateResult Compare(string json)
    {
        try
        {
            var answer = Parse(json);
            int remote = int.Parse(answer.GetProperty("google").ToString(), CultureInfo.InvariantCulture);
            // ToString gives an object's raw JSON or a text's content, so {"google":true} and the
            // same object written as a text both parse. Without "force" the update is only
            // suggested; an unreadable one throws, and the result is Newest.
            bool isForced = answer.TryGetProperty("force", out var force)
                && bool.Parse(Parse(force.ToString()).GetProperty("google").ToString());
            int local = VornixNativeBridge.GetVersionCode();
            DebugUtil.Log($"localVersionCode : {local}   remoteVersionCode : {remote}");
            // With 120 here and 121 on the server the result is Suggested, or Force if forced;
            // equal codes give Newest.
            return local >= remote ? AppUpdateResult.Newest : isForced ? AppUpdateResult.Force : AppUpdateResult.Suggested;
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException or KeyNotFoundException or FormatException or OverflowException)
        {
            Log.Warning($"The server's answer doesn't say which version of the game it needs: {error.Message}");
            Tell(CheckUpdateEventType.CHECK_UPDATE_EVENT_TYPE_FAILURE, errno: nameof(ErrorCode.HttpError));
            return AppUpdateResult.Newest;
        }
    }

    /// <summary>
    /// An empty text throws JsonException, which Compare catches.
    /// </summary>
    private static JsonElement Parse(string json) => JsonSerializer.Deserialize<JsonElement>(json);
}
