using System.Text.Json;
using Ostrel.Hosting;
using Ostrel.Preferences;
using Velmora.ClientCore.Singletons;
using Velmora.ClientCore.Utilities;
using Velmora.Economy.Wallet;
using Velmora.Events.MedalPass;

namespace Velmora.Events.Activities;

/// <summary>Selects one activity of a type and knows its time. What it means for the player is up to the derived class.</summary>
public abstract class BaseActivityMgr : BaseManager<OneTimePassMgr>
{
    private EActivityType activityType;

    /// <summary>When the selected activity begins; never, without one.</summary>
    public DateTime m_StartTime { get; protected set; } = DateTime.MaxValue;

    public DateTime m_EndTime { get; protected set; } = DateTime.MaxValue;

    /// <summary>The lowest level of a player who takes part.</summary>
    public int StartMinLevel { get; protected set; } = int.MaxValue;

    public ActivityServerConfig? actConfig { get; private set; }

    /// <summary>An activity that is over and whose end the player has not been told yet.</summary>
    public string? NotShowEndActivityId { get; set; }

    private bool IsLevelReached => MUserInfoManager.Instance.GetLevel() >= StartMinLevel;

    /// <summary>Binds it to its type and restores what was selected last.</summary>
    public void initActivity(EActivityType type)
    {
        activityType = type;
        string stored = PreferenceStore.GetText($"{type}", "");
        if (stored.Length == 0)
        {
            return;
        }

        try
        {
            actConfig = JsonSerializer.Deserialize<ActivityServerConfig>(stored);
            TakeTimes();
        }
        catch (JsonException error)
        {
            Log.Error($"The stored activity of {type} can't be read: {error.Message}");
        }
    }

    /// <summary>Takes all activities of the type.</summary>
    public void SetAcitivityConfigs(List<ActivityServerConfig> configs)
    {
        if (ActivityChoice.Choose(configs, "CUSTOM_ACTIVITY_ID_CONFIG_" + activityType, EndByHand) is not { } config)
        {
            DisActive();
            resetStartAndEndTime();
            return;
        }

        SetAcitivityConfigId(config.ActivityId);
        actConfig = config;
        PreferenceStore.Set($"{activityType}", JsonSerializer.Serialize(config));
        TakeTimes();
    }

    /// <summary>Whether it runs for the player.</summary>
    public abstract bool isActiveStart();

    /// <summary>Ends it for the player.</summary>
    public abstract void DisActive();

    public virtual bool needShowOpenPanel() => IsLevelReached && CommonUtil.IsActivityTimeZone(m_StartTime, m_EndTime);

    public virtual bool needShowEndPanel() => IsLevelReached && CommonUtil.IsActivityEndZone(m_EndTime);

    /// <summary>Reads the configuration of an activity and returns the level from which on players take part.</summary>
    protected abstract int GetLevelFromJson(string? customConfig);

    /// <summary>Called before an activity is selected. Whether it is another one, the saved game tells.</summary>
    protected abstract void SetAcitivityConfigId(string activityId);

    private void TakeTimes()
    {
        StartMinLevel = GetLevelFromJson(actConfig!.Config);
        (m_StartTime, m_EndTime) = (actConfig.Start, actConfig.End);
    }

    private void EndByHand(string activityId)
    {
        if (actConfig?.ActivityId == activityId)
        {
            DisActive();
            resetStartAndEndTime();
            NotShowEndActivityId = needShowEndPanel() ? activityId : NotShowEndActivityId;
        }
    }

    /// <summary>Nothing begins any more, and what ran is over.</summary>
    private void resetStartAndEndTime()
    {
        m_StartTime = DateTime.MaxValue;
        m_EndTime = CommonUtil.Millisecond2Datetime((ulong)Math.Max(CommonUtil.ServerTimeMillsecond() - 60_000, 0));
    }
}
