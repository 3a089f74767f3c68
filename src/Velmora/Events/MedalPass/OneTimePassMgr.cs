using System.Globalization;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.GameEvents;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.ClientCore.Utilities;
using Velmora.Economy.Rewards;
using Velmora.Economy.Wallet;
using Velmora.Events.Activities;
using Velmora.Events.ChestChallenge;
using Velmora.Events.Levels;

namespace Velmora.Events.MedalPass;

/// <summary>The medal pass: wins earn medals, medals climb a ladder of five gifts.</summary>
public sealed class OneTimePassMgr : BaseActivityMgr, ILevelListener
{
    private const int FirstMedalRow = 1001;
    private const int RowBeforeFirstStep = 1000;

    public OneTimePassInfo m_OneTimePassInfo { get; } = new();

    /// <summary>The rules of the selected pass; without them the tables hold.</summary>
    public OnePassConfig? onePassConfig { get; private set; }

    /// <summary>Medals that have come since the player has last seen the ladder.</summary>
    public int NewMedals { get; private set; }

    /// <summary>Whether a level has brought medals, or has begun the pass, and the player has not looked at it yet.</summary>
    public bool HasNews { get; private set; }

    /// <summary>Whether passes that are over still owe the player something. He gets it when he is told of their end.</summary>
    public bool OwesGifts => m_OneTimePassInfo.OwedGifts.Count > 0;

    /// <summary>The steps, with the medals that they ask for.</summary>
    public IReadOnlyList<TableMakeBreakthroughReward> Ladder =>
        onePassConfig?.rewardList ?? TableManager.Instance.GetTable<TableMakeBreakthroughReward>();

    public override void Init()
    {
        base.Init();
        initActivity(EActivityType.OPS_EVENT_TYPE_ONE_TIME_PASS);
    }

    /// <summary>How often the player has begun a level since he won it last.</summary>
    public int EnterCount(int level) => AttemptCounter.Get(level);

    /// <summary>The medals for a win at that try.</summary>
    public int AddRewardCount(int retryCount) => breakThroughById(FirstMedalRow + Math.Clamp(retryCount, 1, 4) - 1)?.rewardCount ?? 0;

    public TableMakeBreakthrough? breakThroughById(int id) =>
        onePassConfig?.breakThroughList?.Find(row => row.id == id) ?? TableManager.Instance.GetTableByID<TableMakeBreakthrough>(id);

    public TableMakeBreakthroughReward? breakThroughRewardById(int id) =>
        onePassConfig?.rewardList?.Find(row => row.id == id) ?? TableManager.Instance.GetTableByID<TableMakeBreakthroughReward>(id);

    public bool hasReceiveReward(int level) => m_OneTimePassInfo.ExchangeRewardsGroup.ContainsKey(Key(level));

    /// <summary>Gives the gift of a step, once. The player's counters show it when he has seen it come.</summary>
    /// <returns>What it held, as a reward text; empty when it had been taken.</returns>
    public string SendReward(int level)
    {
        if (TryDraw(level) is not { } gift)
        {
            return "";
        }

        StorageManager.Instance.SaveTogether(() =>
        {
            m_OneTimePassInfo.ExchangeRewardsGroup.Add(Key(level), 1);
            Give(gift, CreateReason(TessalyPos.ItemChangeReason_ClaimEventReward, level));
        });
        return gift;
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

    /// <summary>Begins the pass for the player. If it was only interrupted, he goes on where he was.</summary>
    public void Active()
    {
        var info = m_OneTimePassInfo;
        if (info.IsOneTimePassActived || info.IsFinished)
        {
            return;
        }

        info.IsOneTimePassActived = true;
        info.OneTimePlayCount = 0;
        EventManager.Fire(EventManagerType.OneTimePass, true);
    }

    /// <summary>Called when the player goes home after a win: then the pass begins for him, or is over.</summary>
    public void ActiveOrEnd()
    {
        if (needShowOpenPanel())
        {
            Active();
        }
        else if (base.needShowEndPanel())
        {
            DisActive();
        }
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

    /// <summary>Whether the player has climbed the whole ladder.</summary>
    public bool isActiveEnd() => Ladder is { Count: > 0 } ladder && m_OneTimePassInfo.RewardTotalCount >= ladder[^1].conditionArgument;

    public override bool needShowEndPanel() => !m_OneTimePassInfo.IsShowClosePanel && base.needShowEndPanel();

    /// <summary>A won level brings medals, the more the fewer attempts it took.</summary>
    public void OnEnd(PlayedLevel level, LevelResult result)
    {
        if (result != LevelResult.Won)
        {
            return;
        }

        HasNews = isActiveStart() || needShowOpenPanel();
        if (isActiveStart())
        {
            level.Medals = AddRewardCount(level.Attempt);
            NewMedals += level.Medals;
            MUserInfoManager.Instance.AddGoods(GoodsId.Medal, level.Medals, new TessalyPosData
            {
                m_Pos = TessalyPos.ItemChangeReason_PassLevel,
                m_Params = [level.Number, m_OneTimePassInfo.OneTimePlayCount, (int)EActivityType.OPS_EVENT_TYPE_ONE_TIME_PASS],
            });
        }
    }

    /// <summary>Called when the player sees all his medals.</summary>
    public void NoteMedalsSeen() => (NewMedals, HasNews) = (0, false);

    /// <summary>Called when the player is told that a pass is over: it never starts again, and he gets what it still owes. One that runs goes on.</summary>
    /// <returns>That, as a reward text.</returns>
    public string NoteEndShown()
    {
        var info = m_OneTimePassInfo;
        bool isOver = NotShowEndActivityId == info.currentActivityId || needShowEndPanel();
        NotShowEndActivityId = null;
        string gifts = "";
        StorageManager.Instance.SaveTogether(() =>
        {
            if (isOver)
            {
                Finish();
                DisActive();
                info.IsShowClosePanel = true;
            }

            StoragePassGift[] owed = [.. info.OwedGifts];
            info.OwedGifts.Clear();
            foreach (var gift in owed)
            {
                Give(gift.Gift, new TessalyPosData { m_Pos = TessalyPos.ItemChangeReason_ClaimEventReward, m_Params = [gift.Step, 0, gift.ActivityId] });
            }

            gifts = string.Join('|', owed.Select(static gift => gift.Gift));
        });
        return gifts;
    }

    /// <summary>Begins the ladder anew, for coins.</summary>
    /// <returns>What the old one still owed, as a reward text; null if the pass is over or the player has too few coins.</returns>
    public string? TryRestart()
    {
        int price = onePassConfig?.resetCoinCount ?? 0;
        string? gifts = null;
        StorageManager.Instance.SaveTogether(() =>
        {
            if (isActiveStart()
                && !CommonUtil.IsActivityEndZone(m_EndTime)
                && MUserInfoManager.Instance.GetCoins() >= price
                && MUserInfoManager.Instance.ConsumeCoin(price, CreateReason(TessalyPos.ItemChangeReason_RefreshEventReward, 0)))
            {
                gifts = string.Join('|', GetReached().Select(SendReward).Where(static gift => gift.Length > 0));
                EmptyLadder();
                m_OneTimePassInfo.OneTimePlayCount++;
            }
        });
        return gifts;
    }

    /// <summary>Reports what the player does with the pass, while it runs.</summary>
    internal void Report(int action, string data = "", bool isAuto = false)
    {
        if (isActiveStart())
        {
            var info = m_OneTimePassInfo;
            TessalyCommon.Instance.m_BI.OpsEventActionBI(action, info.OneTimePlayCount, OpsEventType.OneTimePass, data, "", isAuto, info.currentActivityId);
        }
    }

    protected override int GetLevelFromJson(string? customConfig)
    {
        if (string.IsNullOrEmpty(customConfig))
        {
            return int.MaxValue;
        }

        onePassConfig = OnePassConfig.TryRead(customConfig);
        return onePassConfig?.playerMinLevel ?? int.MaxValue;
    }

    protected override void SetAcitivityConfigId(string activityId)
    {
        var info = m_OneTimePassInfo;
        if (activityId == info.currentActivityId)
        {
            return;
        }

        StorageManager.Instance.SaveTogether(() =>
        {
            // The rules of the old pass still hold: what it owes is drawn before the new one begins.
            if (info.currentActivityId.Length > 0 && (info.IsOneTimePassActived || info.RewardTotalCount > 0))
            {
                Finish();
                NotShowEndActivityId = info.currentActivityId;
            }

            DisActive();
            info.IsShowClosePanel = false;
            info.currentActivityId = activityId;
        });
    }

    private static string Key(int level) => level.ToString(CultureInfo.InvariantCulture);

    private TessalyPosData CreateReason(TessalyPos pos, int level) => new()
    {
        m_Pos = pos,
        m_Params = [level, m_OneTimePassInfo.OneTimePlayCount, m_OneTimePassInfo.currentActivityId],
    };

    private static void Give(string gift, TessalyPosData reason)
    {
        foreach (var (goods, count) in GoodsList.ReadPairs(gift))
        {
            MUserInfoManager.Instance.AddGoods(goods, count, reason, true);
        }
    }

    /// <summary>The steps that the player has reached, counted from 1.</summary>
    private IEnumerable<int> GetReached() => Enumerable.Range(1, checkShowRewardAnim() + 1);

    /// <summary>Finds out what a step holds; null when that was taken.</summary>
    private string? TryDraw(int level) => !hasReceiveReward(level) && breakThroughRewardById(RowBeforeFirstStep + level) is { } step
        ? RandomLevelHelper.Instance.RandomGroup(step.rewardGroupId)
        : null;

    /// <summary>Sees to it that the pass never starts again. All gifts that were earned in it and not yet taken are owed from now on.</summary>
    private void Finish()
    {
        var info = m_OneTimePassInfo;
        foreach (int step in GetReached())
        {
            if (TryDraw(step) is { Length: > 0 } gift)
            {
                info.OwedGifts.Add(new StoragePassGift { ActivityId = info.currentActivityId, Step = step, Gift = gift });
            }
        }

        EmptyLadder();
        info.Finish();
    }

    private void EmptyLadder()
    {
        m_OneTimePassInfo.RewardTotalCount = 0;
        m_OneTimePassInfo.ExchangeRewardsGroup.Clear();
        NewMedals = 0;
    }
}
