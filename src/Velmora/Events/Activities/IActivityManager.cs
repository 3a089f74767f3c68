namespace Velmora.Events.Activities;

/// <summary>Runs the timed activities of one type for the player.</summary>
public interface IActivityManager
{
    /// <summary>Binds it to its type and restores what was selected last.</summary>
    void initActivity(EActivityType type);

    void SetAcitivityConfig(ActivityServerConfig? config);

    void SetAcitivityConfigs(List<ActivityServerConfig> configs, bool server);

    void ResetActivity(string lastId);

    void Active();

    void DisActive();

    /// <summary>Whether it runs for the player.</summary>
    bool isActiveStart();

    /// <summary>Whether the player has done all there is to do.</summary>
    bool isActiveEnd();

    bool needShowOpenPanel();

    bool needShowEndPanel();
}
