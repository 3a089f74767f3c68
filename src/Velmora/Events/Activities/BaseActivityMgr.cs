using System.Text.Json;
using Ostrel.Hosting;
using Ostrel.Preferences;
using Velmora.ClientCore.Base;
using Velmora.ClientCore.Sdk;
using Velmora.Economy.Wallet;
using Velmora.Events.MedalPass;

namespace Velmora.Events.Activities;

/// <summary>Selects one activity of a type and knows its time. What it means for the player is up to the derived class.</summary>
public abstract class BaseActivityMgr : BaseManager<OneTimePassMgr>, IActivityManager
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

    protected bool IsLevelReached => MUserInfoManager.Instance.GetLevel() >= StartMinLevel;

    private string HandledKey => "CUSTOM_ACTIVITY_ID_CONFIG_" + activityType;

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

    public void SetAcitivityConfigs(List<ActivityServerConfig> configs, bool server)
    {
        configs.FindAll(config => config.ManualEnd).ForEach(EndByHand);
        var open = configs.FindAll(config => !config.ManualEnd);
        if (open.Count == 0)
        {
            DisActive();
            resetStartAndEndTime();
            return;
        }

        SetAcitivityConfig(open.Find(config => !config.HasEnded) ?? open[^1]);
    }

    public void SetAcitivityConfig(ActivityServerConfig? config)
    {
        if (config == null)
        {
            resetStartAndEndTime();
            return;
        }

        SetAcitivityConfigId(config.ActivityId);
        actConfig = config;
        PreferenceStore.Set($"{activityType}", JsonSerializer.Serialize(config));
        TakeTimes();
    }

    /// <summary>Nothing begins any more, and what ran is over.</summary>
    public void resetStartAndEndTime()
    {
        m_StartTime = DateTime.MaxValue;
        m_EndTime = CommonUtil.Millisecond2Datetime((ulong)Math.Max(CommonUtil.ServerTimeMillsecond() - 60_000, 0));
    }

    /// <summary>Reads the configuration of an activity and returns the level from which on players take part.</summary>
    public virtual int GetLevelFromJson(string? customConfig) => 0;

    public virtual void ResetActivity(string lastId)
    {
    }

    /// <summary>Called before an activity is selected. Whether it is another one, the saved game tells.</summary>
    public virtual void SetAcitivityConfigId(string activityId)
    {
    }

    public virtual void Active()
    {
    }

    public virtual void DisActive()
    {
    }

    public virtual bool isActiveStart() => false;

    public virtual bool isActiveEnd() => false;

    public virtual bool needShowOpenPanel() => IsLevelReached && CommonUtil.IsActivityTimeZone(m_StartTime, m_EndTime);

    public virtual bool needShowEndPanel() => IsLevelReached && CommonUtil.IsActivityEndZone(m_EndTime);

    private void TakeTimes()
    {
        StartMinLevel = GetLevelFromJson(actConfig!.Config);
        (m_StartTime, m_EndTime) = (actConfig.Start, actConfig.End);
    }

    private void EndByHand(ActivityServerConfig config)
    {
        if (HandledIds.Contains(HandledKey, config.ActivityId))
        {
            return;
        }

        if (actConfig?.ActivityId == config.ActivityId)
        {
            // Who has not taken part is told nothing.
            NotShowEndActivityId = isActiveStart() ? config.ActivityId : NotShowEndActivityId;
            DisActive();
            resetStartAndEndTime();
        }

        HandledIds.Add(HandledKey, config.ActivityId);
    }
}
