using System.Globalization;
using Ostrel.Preferences;
using Ostrel.Routines;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.GameEvents;
using Velmora.ClientCore.Singletons;
using Velmora.ClientCore.Utilities;
using Velmora.Economy.Wallet;
using Velmora.Events.Activities;
using Velmora.Events.Levels;
using EventManager = Velmora.ClientCore.GameEvents.EventManager;

namespace Velmora.Events.WinStreak;

/// <summary>The win streak: each level won in a row brings more boosters into the next one, up to three times.</summary>
public sealed class WinStreekMgr : BaseManager<WinStreekMgr>, ILevelListener
{
    public const int HighestLevel = 3;

    /// <summary>The place of who comes to the steps from the news that the streak has begun.</summary>
    internal const string Announced = "promotion";

    private const string CarriedKey = "lastStreakLevel";
    private const string HandledKey = "WINSTREAK_ACTIVITY_ID_ManualEnd";
    private const int EndNoticeSeconds = 86_400;

    private DateTime m_StartTime = DateTime.MaxValue;

    public WinStreekInfo m_WinStreekInfo { get; } = new();

    /// <summary>When the activity ends; never, as long as that is unknown.</summary>
    public DateTime m_EndTime { get; private set; } = DateTime.MaxValue;

    /// <summary>The lowest level of a player who takes part.</summary>
    public int StartMinLevel { get; private set; } = 30;

    public string CurrentActivityId => m_WinStreekInfo.SavedWinStreakId;

    public ActivityConfig? actConfig { get; private set; }

    /// <summary>An activity that is over and whose end the player has not been told yet.</summary>
    public string? NoShowEndManualEndId { get; set; }

    /// <summary>The streak that was carried into the level being played.</summary>
    public int lastStreakLevel
    {
        get => PreferenceStore.GetInt(CarriedKey);
        set => PreferenceStore.Set(CarriedKey, value);
    }

    private bool IsLevelReached => MUserInfoManager.Instance.GetLevel() >= StartMinLevel;

    /// <summary>What was known of the activity holds until the server answers.</summary>
    public override void Init()
    {
        base.Init();
        if (ActivityRequest.Instance.GetActivityConfigById(CurrentActivityId) is { ManualEnd: false } config)
        {
            Take(config);
        }
    }

    public bool IsWinStreekActived() => m_WinStreekInfo.IsWinStreekActived;

    public int CurrentWinStreekLevel() => m_WinStreekInfo.WinStreekLevel;

    public void OnBegin(PlayedLevel level) => lastStreakLevel = CurrentWinStreekLevel();

    /// <summary>Until the level is won there is no streak, so that ending the game loses it, too.</summary>
    public void OnPlay(PlayedLevel level) => m_WinStreekInfo.WinStreekLevel = 0;

    public void OnEnd(PlayedLevel level, LevelResult result)
    {
        m_WinStreekInfo.WinStreekLevel = lastStreakLevel;
        if (IsWinStreekActived() && result != LevelResult.Restarted)
        {
            SetWinStreekLevel(won: result == LevelResult.Won);
        }
    }

    /// <summary>The result of a level.</summary>
    public void SetWinStreekLevel(bool won)
    {
        if (won)
        {
            m_WinStreekInfo.WinStreekLevel = Math.Min(m_WinStreekInfo.WinStreekLevel + 1, HighestLevel);
            return;
        }

        m_WinStreekInfo.WinStreekLevel = 0;
        if (lastStreakLevel != 0)
        {
            m_WinStreekInfo.PlayWinStreekCount++;
        }
    }

    /// <summary>After a level: shows what has become of the streak. If its time has run out meanwhile, the player hears that at home.</summary>
    public IEnumerator<Wait> ShowResult()
    {
        if (CommonUtil.IsActivityEndZone(m_EndTime))
        {
            DeActiveWinStreek();
        }
        else if (IsWinStreekActived() && CurrentWinStreekLevel() != lastStreakLevel)
        {
            if (CurrentWinStreekLevel() > lastStreakLevel)
            {
                Report(OpsEventAction.PopMain, "upgrade", isAuto: true);
            }

            yield return PopWindowBuilder.Pop(PopName.GameWinStreekLevePanel, true);
        }
    }

    /// <summary>Called when the home screen opens: a level that was left by ending the game counts as lost.</summary>
    public void updateCountWhenExcepQuit()
    {
        if (m_WinStreekInfo.WinStreekLevel == 0 && lastStreakLevel != 0)
        {
            lastStreakLevel = 0;
            m_WinStreekInfo.PlayWinStreekCount++;
        }
    }

    public void ActiveWinStreek()
    {
        var info = m_WinStreekInfo;
        if (info.IsWinStreekActived || info.IsFinished)
        {
            return;
        }

        info.IsWinStreekActived = true;
        info.WinStreekLevel = 0;
        info.PlayWinStreekCount = 0;
        lastStreakLevel = 0;
        EventManager.Fire(EventManagerType.WinSteakStart, null);
    }

    public void DeActiveWinStreek()
    {
        var info = m_WinStreekInfo;
        if (!info.IsWinStreekActived)
        {
            return;
        }

        info.Finish();
        info.IsWinStreekActived = false;
        info.WinStreekLevel = 0;
        lastStreakLevel = 0;
        EventManager.Fire(EventManagerType.WinSteakEnd, null);
    }

    /// <summary>Takes all streaks that the server lists.</summary>
    public void SetAcitivityConfigs(List<ActivityServerConfig> configs)
    {
        if (ActivityChoice.Choose(configs, HandledKey, EndByHand) is not { } config)
        {
            DeActiveWinStreek();
            CloseWindow();
            return;
        }

        var info = m_WinStreekInfo;
        if (config.ActivityId != info.SavedWinStreakId)
        {
            EndSaved();
            info.IsShowClosePanel = false;
            info.IsShowOpenPanel = false;
            info.SavedWinStreakId = config.ActivityId;
        }

        Take(config);
        if (info.IsShowOpenPanel && IsLevelReached && CommonUtil.IsActivityTimeZone(m_StartTime, m_EndTime))
        {
            ActiveWinStreek();
        }

        if (CommonUtil.ServerTimeSecond() > CommonUtil.DateTime2Seconds(m_EndTime))
        {
            DeActiveWinStreek();
        }
    }

    public bool needShowOpenPanel() =>
        !m_WinStreekInfo.IsShowOpenPanel && IsLevelReached && CommonUtil.IsActivityTimeZone(m_StartTime, m_EndTime);

    public bool needShowEndPanel() =>
        CurrentActivityId.Length > 0 && !m_WinStreekInfo.IsShowClosePanel && IsLevelReached && IsActivityEndZone(m_EndTime);

    /// <summary>Called when the player has been told that a streak is over.</summary>
    public void NoteEndShown()
    {
        string ended = NoShowEndManualEndId ?? CurrentActivityId;
        NoShowEndManualEndId = null;
        if (ended == CurrentActivityId)
        {
            DeActiveWinStreek();
            m_WinStreekInfo.IsShowClosePanel = true;
        }
    }

    /// <summary>The boosters of a streak in the order in which they come onto the board: rockets and bombs take turns.</summary>
    public List<int> sortBoosters(int level)
    {
        var row = actConfig?.rewardList?.ElementAtOrDefault(level - 1) ?? TableManager.Instance.GetTableByID<TableWinStreak>(level);
        var boosters = row == null ? [] : ActivityConfig.ReadBoosters(row);
        int Count(int id) => boosters.Where(booster => booster.Goods == id).Sum(booster => booster.Count);
        int pairs = Math.Min(Count(GoodsId.Rocket), Count(GoodsId.Bomb));
        pairs = pairs < 2 ? 0 : pairs;
        var sorted = new List<int>();
        for (int i = 0; i < pairs; i++)
        {
            sorted.AddRange([GoodsId.Rocket, GoodsId.Bomb]);
        }

        foreach (int id in boosters.Select(static booster => booster.Goods).Distinct())
        {
            sorted.AddRange(Enumerable.Repeat(id, Count(id) - (id is GoodsId.Rocket or GoodsId.Bomb ? pairs : 0)));
        }

        return sorted;
    }

    /// <summary>Reports what the player does with the streak, or what is shown to him.</summary>
    /// <param name="action">One of <see cref="OpsEventAction"/>.</param>
    /// <param name="place">Where that is, or <see cref="Announced"/>. What follows from the announcement names no activity.</param>
    /// <param name="isAuto">Whether it has come up by itself.</param>
    internal void Report(int action, string place, bool isAuto = false) => TessalyCommon.Instance.m_BI.OpsEventActionBI(
        action,
        m_WinStreekInfo.PlayWinStreekCount,
        OpsEventType.WinStreak,
        place,
        action == OpsEventAction.PopMain ? CurrentWinStreekLevel().ToString(CultureInfo.InvariantCulture) : "",
        isAuto,
        place == Announced ? "" : CurrentActivityId);

    /// <summary>Whether an end is not longer ago than the player is still told of it.</summary>
    private static bool IsActivityEndZone(DateTime end) =>
        CommonUtil.ServerTimeSecond() - CommonUtil.DateTime2Seconds(end) is >= 0 and <= EndNoticeSeconds;

    /// <summary>Without a configuration that can be read nobody takes part.</summary>
    private void Take(ActivityServerConfig config)
    {
        (m_StartTime, m_EndTime) = (config.Start, config.End);
        actConfig = ActivityConfig.TryRead(config.Config);
        StartMinLevel = actConfig?.playerMinLevel ?? int.MaxValue;
    }

    private void EndByHand(string activityId)
    {
        if (activityId == m_WinStreekInfo.SavedWinStreakId)
        {
            DeActiveWinStreek();
            CloseWindow();
            NoShowEndManualEndId = needShowEndPanel() ? activityId : NoShowEndManualEndId;
        }
    }

    /// <summary>Ends the saved activity before a new one takes its place. The player is told so, unless that is long ago.</summary>
    private void EndSaved()
    {
        var info = m_WinStreekInfo;
        DeActiveWinStreek();
        if (!info.IsShowClosePanel && IsLevelReached
            && ActivityRequest.Instance.GetActivityConfigById(info.SavedWinStreakId) is { } previous
            && CommonUtil.ServerTimeSecond() - CommonUtil.DateTime2Seconds(previous.End) < EndNoticeSeconds)
        {
            NoShowEndManualEndId = info.SavedWinStreakId;
        }
    }

    private void CloseWindow()
    {
        m_StartTime = DateTime.MaxValue;
        m_EndTime = CommonUtil.Second2Datetime((ulong)Math.Max(CommonUtil.ServerTimeSecond() - 60, 0));
    }
}
