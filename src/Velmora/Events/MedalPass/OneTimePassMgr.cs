using System.Globalization;
using Ostrel.Preferences;
using Velmora.AppShell.Positions;
using Velmora.ClientCore.Base;
using Velmora.ClientCore.Config;
using Velmora.Economy.Wallet;
using Velmora.Events.Activities;
using Velmora.Events.ChestChallenge;
using Velmora.Events.Lives;

namespace Velmora.Events.MedalPass;

/// <summary>The medal pass: wins earn medals, medals climb a ladder of five gifts.</summary>
public sealed class OneTimePassMgr : BaseActivityMgr
{
    private const int FirstMedalRow = 1001;
    private const int RowBeforeFirstStep = 1000;

    public OneTimePassInfo m_OneTimePassInfo { get; } = new();

    /// <summary>The rules of the selected pass; without them the tables hold.</summary>
    public OnePassConfig? onePassConfig { get; private set; }

    private IReadOnlyList<TableMakeBreakthroughReward> Ladder =>
        onePassConfig?.rewardList ?? TableManager.Instance.GetTable<TableMakeBreakthroughReward>();

    public override void Init()
    {
        base.Init();
        initActivity(EActivityType.OPS_EVENT_TYPE_ONE_TIME_PASS);
    }

    /// <summary>How often the player has begun a level.</summary>
    public int EnterCount(int level) => PreferenceStore.GetInt($"EnterTime_Level{level}");

    /// <summary>The medals for a win at that try.</summary>
    public int AddRewardCount(int retryCount) => breakThroughById(FirstMedalRow + Math.Clamp(retryCount, 1, 4) - 1)?.rewardCount ?? 0;

    public TableMakeBreakthrough? breakThroughById(int id) =>
        onePassConfig?.breakThroughList?.Find(row => row.id == id) ?? TableManager.Instance.GetTableByID<TableMakeBreakthrough>(id);

    public TableMakeBreakthroughReward? breakThroughRewardById(int id) =>
        onePassConfig?.rewardList?.Find(row => row.id == id) ?? TableManager.Instance.GetTableByID<TableMakeBreakthroughReward>(id);

    public bool hasReceiveReward(int level) => m_OneTimePassInfo.ExchangeRewardsGroup.ContainsKey(Key(level));

    /// <summary>Gives the gift of a step, once.</summary>
    /// <returns>What it held, as a reward text; empty when it had been taken.</returns>
    public string SendReward(int level)
    {
        if (hasReceiveReward(level) || breakThroughRewardById(RowBeforeFirstStep + level) is not { } step)
        {
            return "";
        }

        m_OneTimePassInfo.ExchangeRewardsGroup.Add(Key(level), 1);
        string reward = RandomLevelHelper.Instance.RandomGroup(step.rewardGroupId);
        var reason = new TessalyPosData
        {
            m_Pos = TessalyPos.ItemChangeReason_ClaimEventReward,
            m_Params = [level, m_OneTimePassInfo.OneTimePlayCount, m_OneTimePassInfo.currentActivityId],
        };
        foreach (var (goods, count) in RewardText.Read(reward))
        {
            if (goods == GoodsId.InfiniteLife)
            {
                MLifeManager.Instance.life.AddInfiniteLife(count, TessalyPos.ItemChangeReasonAndLevelsReward, reason);
            }
            else
            {
                MUserInfoManager.Instance.AddGoods(goods, count, reason);
            }
        }

        return reward;
    }

    /// <summary>Gives all gifts that were earned and not yet taken, and empties the ladder.</summary>
    public void AddWardByFinish()
    {
        int medals = m_OneTimePassInfo.RewardTotalCount;
        var ladder = Ladder;
        for (int i = 0; i < ladder.Count; i++)
        {
            if (medals >= ladder[i].conditionArgument)
            {
                SendReward(i + 1);
            }
        }

        m_OneTimePassInfo.RewardTotalCount = 0;
        m_OneTimePassInfo.ExchangeRewardsGroup.Clear();
    }

    /// <summary>The highest step that has been reached, counted from 0; -1 for none.</summary>
    public int checkShowRewardAnim()
    {
        int medals = m_OneTimePassInfo.RewardTotalCount;
        var ladder = Ladder;
        int reached = 0;
        while (reached < ladder.Count && medals >= ladder[reached].conditionArgument)
        {
            reached++;
        }

        return reached - 1;
    }

    /// <summary>How many gifts wait to be taken.</summary>
    public int NotReceivedrewardCount() => Enumerable.Range(1, checkShowRewardAnim() + 1).Count(level => !hasReceiveReward(level));

    public override int GetLevelFromJson(string? customConfig)
    {
        if (string.IsNullOrEmpty(customConfig))
        {
            return int.MaxValue;
        }

        onePassConfig = OnePassConfig.TryRead(customConfig);
        return onePassConfig?.playerMinLevel ?? int.MaxValue;
    }

    public override void SetAcitivityConfigId(string activityId)
    {
        var info = m_OneTimePassInfo;
        if (activityId == info.currentActivityId)
        {
            return;
        }

        // The rules of the old pass still hold: what it owes is given before the new one begins.
        if (info.IsOneTimePassActived || info.RewardTotalCount > 0)
        {
            AddWardByFinish();
            Finish(info.currentActivityId);
            NotShowEndActivityId = info.currentActivityId;
        }

        ResetActivity(info.currentActivityId);
        info.currentActivityId = activityId;
    }

    public override void ResetActivity(string lastId)
    {
        m_OneTimePassInfo.IsShowOpenPanel = false;
        m_OneTimePassInfo.IsShowClosePanel = false;
        (m_StartTime, m_EndTime, StartMinLevel) = (DateTime.MaxValue, DateTime.MaxValue, int.MaxValue);
        DisActive();
    }

    public override void Active()
    {
        var info = m_OneTimePassInfo;
        if (info.IsOneTimePassActived || info.HasFinishActivityIds.Contains(info.currentActivityId))
        {
            return;
        }

        AddWardByFinish();
        info.IsOneTimePassActived = true;
        info.OneTimePlayCount = 0;
        EventManager.Fire(EventManagerType.OneTimePass, true);
    }

    /// <summary>Medals and gifts stay until the end is told.</summary>
    public override void DisActive()
    {
        if (m_OneTimePassInfo.IsOneTimePassActived)
        {
            m_OneTimePassInfo.IsOneTimePassActived = false;
            m_OneTimePassInfo.OneTimePlayCount = 0;
            EventManager.Fire(EventManagerType.OneTimePass, false);
        }
    }

    public override bool isActiveStart() => m_OneTimePassInfo.IsOneTimePassActived;

    public override bool isActiveEnd() => Ladder is { Count: > 0 } ladder && m_OneTimePassInfo.RewardTotalCount >= ladder[^1].conditionArgument;

    public override bool needShowOpenPanel() => !m_OneTimePassInfo.IsShowOpenPanel && base.needShowOpenPanel();

    public override bool needShowEndPanel() => !m_OneTimePassInfo.IsShowClosePanel && base.needShowEndPanel();

    /// <summary>Called when the player is told that a pass is over: it never starts again, and he gets what it still owes.</summary>
    public void NoteEndShown()
    {
        string ended = NotShowEndActivityId ?? m_OneTimePassInfo.currentActivityId;
        Finish(ended);

        // One that another has replaced owes nothing any more; the medals are the new one's.
        if (ended == m_OneTimePassInfo.currentActivityId)
        {
            AddWardByFinish();
            m_OneTimePassInfo.IsShowClosePanel = true;
        }
    }

    /// <summary>Begins the ladder anew, for coins.</summary>
    public bool TryRestart()
    {
        int price = onePassConfig?.resetCoinCount ?? 0;
        if (MUserInfoManager.Instance.GetCoins() < price
            || !MUserInfoManager.Instance.ConsumeCoin(price, TessalyPos.ItemChangeReason_RefreshEventReward))
        {
            return false;
        }

        AddWardByFinish();
        m_OneTimePassInfo.OneTimePlayCount++;
        return true;
    }

    private static string Key(int level) => level.ToString(CultureInfo.InvariantCulture);

    private void Finish(string activityId)
    {
        if (activityId.Length > 0 && !m_OneTimePassInfo.HasFinishActivityIds.Contains(activityId))
        {
            m_OneTimePassInfo.HasFinishActivityIds.Add(activityId);
        }
    }
}
