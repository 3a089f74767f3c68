using System.Globalization;
using System.Text.Json;
using Ostrel.Hosting;
using Ostrel.Preferences;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Singletons;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Utilities;
using Velmora.Events.MedalPass;
using Velmora.Events.WinStreak;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Events.Activities;

/// <summary>Learns from the server which timed activities there are, at most once an hour, and tells those who run them.</summary>
public sealed class ActivityRequest : BaseManager<ActivityRequest>
{
    /// <summary>The preference that says until when the cached list serves.</summary>
    internal const string ExpireKey = "ACTIVITY_EXPIRE_TIME";

    private const string CacheKey = "ACTIVITY_JSON_CONFIGS";
    private const int CacheSeconds = 3600;

    private List<ActivityServerConfig> activityConfigs = [];

    public override void Init()
    {
        base.Init();
        TryReadCache();
    }

    /// <summary>What is over by the server's time ends for good, so that has to be known first: the player's clock may be ahead.</summary>
    /// <param name="requestFinished">Called once, when all activities have been handed over.</param>
    public void RequestActivityInfosFromServer(Action requestFinished) =>
        SdkContext.Current.Server.WhenTimeIsKnown(() => Request(requestFinished));

    public ActivityServerConfig? GetActivityConfigById(string? activityId) =>
        activityConfigs.Find(activity => activity.ActivityId == activityId);

    private void Request(Action requestFinished)
    {
        bool isCached = TryReadCache();
        if (isCached && IsLocalConfigValid())
        {
            CheckAllConfig();
            requestFinished();
            return;
        }

        SdkContext.Current.Server.Send<SGetActivities>(
            new CGetActivities(),
            reply =>
            {
                activityConfigs = [.. reply.Activities.Select(ActivityServerConfig.From)];
                if (activityConfigs.Count > 0 || !isCached)
                {
                    // An empty list ends what runs, but the one before it stays for the next hour.
                    PreferenceStore.Set(CacheKey, JsonSerializer.Serialize(activityConfigs));
                }

                PreferenceStore.Set(ExpireKey, (Utils.TotalSeconds() + CacheSeconds).ToString(CultureInfo.InvariantCulture));
                CheckAllConfig();
                requestFinished();
            },
            (error, message, _) =>
            {
                DebugUtil.Log($"No activities from the server: {error} {message}");

                // Without a list nothing is known: that ends no event.
                if (activityConfigs.Count > 0)
                {
                    CheckAllConfig();
                }

                requestFinished();
            });
    }

    /// <summary>Whether the cached list still serves. One that would serve for longer than a list can was written by a wrong clock.</summary>
    private static bool IsLocalConfigValid()
    {
        long now = Utils.TotalSeconds();
        return long.TryParse(PreferenceStore.GetText(ExpireKey), CultureInfo.InvariantCulture, out long end)
            && now < end && end <= now + CacheSeconds;
    }

    /// <summary>Tells those who run them. What is not in the list is over.</summary>
    private void CheckAllConfig()
    {
        foreach (var stranger in activityConfigs.Where(activity => !Enum.TryParse<EActivityType>(activity.ActivityType, out _)))
        {
            Log.Warning($"Activity {stranger.ActivityId} is of the unknown type '{stranger.ActivityType}'.");
        }

        StorageManager.Instance.WithoutPlayer(() =>
        {
            WinStreekMgr.Instance.SetAcitivityConfigs(Select(EActivityType.OPS_EVENT_TYPE_WIN_STREAK));
            OneTimePassMgr.Instance.SetAcitivityConfigs(Select(EActivityType.OPS_EVENT_TYPE_ONE_TIME_PASS));
        });
    }

    private List<ActivityServerConfig> Select(EActivityType type) =>
        activityConfigs.FindAll(activity => Enum.TryParse<EActivityType>(activity.ActivityType, out var known) && known == type);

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
