using System.Globalization;
using System.Text.Json;
using Ostrel.Hosting;
using Ostrel.Preferences;
using Velmora.ClientCore.Base;
using Velmora.ClientCore.Sdk;
using Velmora.Events.MedalPass;
using Velmora.Events.WinStreak;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Events.Activities;

/// <summary>Learns from the server which timed activities there are, at most once an hour, and tells those who run them.</summary>
public sealed class ActivityRequest : BaseManager<ActivityRequest>
{
    private const string CacheKey = "ACTIVITY_JSON_CONFIGS";
    private const string ExpireKey = "ACTIVITY_EXPIRE_TIME";
    private const int CacheSeconds = 3600;

    private List<ActivityServerConfig> activityConfigs = [];

    /// <param name="requestFinished">Called once, when all activities have been handed over.</param>
    public void RequestActivityInfosFromServer(Action requestFinished)
    {
        if (TryReadCache() && IsLocalConfigValid(PreferenceStore.GetText(ExpireKey, "")))
        {
            CheckAllConfig(activityConfigs, false);
            requestFinished();
            return;
        }

        SdkContext.Current.Server.Send<SGetActivities>(
            new CGetActivities(),
            reply =>
            {
                activityConfigs = [.. reply.Activities.Select(ActivityServerConfig.From)];
                PreferenceStore.Set(CacheKey, JsonSerializer.Serialize(activityConfigs));
                PreferenceStore.Set(ExpireKey, (Utils.TotalSeconds() + CacheSeconds).ToString(CultureInfo.InvariantCulture));
                CheckAllConfig(activityConfigs, true);
                requestFinished();
            },
            (error, message, _) =>
            {
                DebugUtil.Log($"No activities from the server: {error} {message}");

                // Without a list nothing is known: that ends no event.
                if (activityConfigs.Count > 0)
                {
                    CheckAllConfig(activityConfigs, false);
                }

                requestFinished();
            });
    }

    public ActivityServerConfig? GetActivityConfigById(string? activityId) =>
        activityConfigs.Find(activity => activity.ActivityId == activityId);

    /// <summary>Whether the cached list still serves. One that would serve for longer than a list can was written by a wrong clock.</summary>
    public bool IsLocalConfigValid(string timeout) =>
        long.TryParse(timeout, CultureInfo.InvariantCulture, out long end) && Utils.TotalSeconds() is var now && now < end && end <= now + CacheSeconds;

    /// <summary>Tells those who run them. What is not in the list is over.</summary>
    public void CheckAllConfig(List<ActivityServerConfig> list, bool server)
    {
        foreach (var stranger in list.Where(activity => !Enum.TryParse<EActivityType>(activity.ActivityType, out _)))
        {
            Log.Warning($"Activity {stranger.ActivityId} is of the unknown type '{stranger.ActivityType}'.");
        }

        WinStreekMgr.Instance.SetAcitivityConfigs(Select(list, EActivityType.OPS_EVENT_TYPE_WIN_STREAK), server);
        OneTimePassMgr.Instance.SetAcitivityConfigs(Select(list, EActivityType.OPS_EVENT_TYPE_ONE_TIME_PASS), server);
    }

    private static List<ActivityServerConfig> Select(List<ActivityServerConfig> list, EActivityType type) =>
        list.FindAll(activity => Enum.TryParse<EActivityType>(activity.ActivityType, out var known) && known == type);

    /// <summary>Takes the list that the server sent last; false when there is none that can be read.</summary>
    private bool TryReadCache()
    {
        activityConfigs = [];
        string cached = PreferenceStore.GetText(CacheKey, "");
        if (cached.Length == 0)
        {
            return false;
        }

        try
        {
            activityConfigs = JsonSerializer.Deserialize<List<ActivityServerConfig>>(cached) ?? [];
            return true;
        }
        catch (JsonException error)
        {
            Log.Error($"The cached activities can't be read: {error.Message}");
            return false;
        }
    }
}
