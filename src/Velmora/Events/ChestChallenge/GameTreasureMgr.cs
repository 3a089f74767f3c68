using System.Globalization;
using Ostrel.Hosting;
using Ostrel.Timing;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Singletons;
using Velmora.ClientCore.Storage;
using Velmora.Economy.Rewards;
using Velmora.Economy.Wallet;
using Velmora.Events.Levels;

namespace Velmora.Events.ChestChallenge;

/// <summary>The chest challenge: once a day fifteen levels, and three chests on the way.</summary>
public sealed class GameTreasureMgr : BaseManager<GameTreasureMgr>, ILevelListener
{
    public const int ChestCount = 3;

    private static TableLevelGroup? Chests => TableManager.Instance.GetTableByID<TableLevelGroup>(1);

    public TreasureInfo m_TreasureInfo { get; } = new();

    /// <summary>Whether the levels that the player begins belong to the task. Not saved.</summary>
    public bool IsTreasureMode { get; set; }

    /// <summary>Whether a level of the task has been won since the player has looked at the chests.</summary>
    public bool HasNews { get; set; }

    public void OnEnd(PlayedLevel level, LevelResult result)
    {
        if (level.IsChallenge && result == LevelResult.Won)
        {
            HasNews = true;

            // That he has earned a chest shows also after the game was closed.
            m_TreasureInfo.isShowRedPoint &= GetReadyChest() == 0;
        }
    }

    public int GetTreasureLevel() => m_TreasureInfo.treasureLevelIndex;

    public void SetTreasureLevel(int index) => m_TreasureInfo.treasureLevelIndex = index;

    /// <summary>The level at a place of the task; past its end, the last one.</summary>
    public int getLevel(int index) => m_TreasureInfo.treasureLevels[Math.Clamp(index, 0, TotalLevelCount() - 1)];

    /// <summary>The next one of the task.</summary>
    public PlayedLevel GetNextLevel()
    {
        int index = GetTreasureLevel();
        int number = getLevel(index);
        return new PlayedLevel
        {
            Number = number,
            Title = TreasureLevelStr(),
            IsChallenge = true,
            Difficulty = RandomLevelHelper.Instance.getLevelDiffcult(number),
            Advance = () => SetTreasureLevel(Math.Min(index + 1, TotalLevelCount())),
        };
    }

    public int TotalLevelCount() => RandomLevelHelper.LevelCount;

    public string TreasureLevelStr() => $"{Math.Min(GetTreasureLevel() + 1, TotalLevelCount())}/{TotalLevelCount()}";

    public bool IsOpenTreasureTask() => m_TreasureInfo.isOpenTreasureTask;

    public void startTreasureTask()
    {
        m_TreasureInfo.treasureLevelIndex = 0;
        m_TreasureInfo.RandomLevels();
        NoteOpenedNow();
        m_TreasureInfo.isOpenTreasureTask = true;
    }

    /// <summary>Whether there is a task to play; starts today's if none is open.</summary>
    public bool checkClickAble()
    {
        if (!IsOpenTreasureTask())
        {
            if (WasOpenedToday())
            {
                return false;
            }

            startTreasureTask();
        }

        return true;
    }

    /// <summary>Opens the window of the task, if need be with a new one. From there the player goes on into its next level.</summary>
    public Showing showTreasurePanel()
    {
        var window = PopWindowBuilder.Pop(PopName.GameOpenChestPanel, checkClickAble());
        window.When(true, Play);
        return window;
    }

    /// <summary>How many levels have to be won for a chest.</summary>
    /// <param name="chest">1 to 3.</param>
    public int GetNeededWins(int chest) => chest switch
    {
        1 => Chests?.key_require_1,
        2 => Chests?.key_require_2,
        _ => null,
    } ?? TotalLevelCount();

    /// <summary>The first chest that can be opened; 0 for none.</summary>
    public int GetReadyChest() => IsOpenTreasureTask()
        ? Enumerable.Range(1, ChestCount).FirstOrDefault(chest => !m_TreasureInfo.IsCollected(chest) && GetTreasureLevel() >= GetNeededWins(chest))
        : 0;

    /// <summary>Gives what is in a chest that can be opened. The last one finishes the task. The player's counters show it when he has seen it come.</summary>
    /// <returns>The gifts, as a reward text.</returns>
    public string OpenChest(int chest)
    {
        int group = chest switch
        {
            1 => Chests?.reward_group_1,
            2 => Chests?.reward_group_2,
            _ => Chests?.reward_group_3,
        } ?? 0;
        string gift = RandomLevelHelper.Instance.RandomGroup(group);
        StorageManager.Instance.SaveTogether(() =>
        {
            m_TreasureInfo.SetCollected(chest, true);
            foreach (var (goods, count) in GoodsList.ReadPairs(gift))
            {
                MUserInfoManager.Instance.AddGoods(goods, count, TessalyPos.ItemChangeReasonAndLevelsReward, true);
            }

            if (chest == ChestCount)
            {
                finishTreasureTask();
            }
        });
        return gift;
    }

    /// <summary>Closes the task; the next one can start on another day.</summary>
    public void finishTreasureTask()
    {
        m_TreasureInfo.treasureLevelIndex = 0;
        for (int chest = 1; chest <= ChestCount; chest++)
        {
            m_TreasureInfo.SetCollected(chest, false);
        }

        m_TreasureInfo.isShowRedPoint = false;
        m_TreasureInfo.isOpenTreasureTask = false;
        m_TreasureInfo.treasureTaskCount++;
    }

    /// <summary>Whether the player waits for tomorrow's task.</summary>
    public bool isCountDownShow() => !IsOpenTreasureTask() && WasOpenedToday();

    public bool todayAlreadyOpen(string text) => getDateTimeFromString(text)?.Date == Clock.LocalNow.Date;

    /// <summary>A stored moment, also as older games wrote it in the player's own form; null for none that can be read.</summary>
    public DateTime? getDateTimeFromString(string text)
    {
        if (text.Length == 0)
        {
            return null;
        }

        if (DateTime.TryParseExact(text, "s", CultureInfo.InvariantCulture, DateTimeStyles.None, out var time)
            || DateTime.TryParse(text, CultureInfo.CurrentCulture, out time))
        {
            return time;
        }

        Log.Warning($"'{text}' is no moment that can be read.");
        return null;
    }

    /// <summary>Reports what the player does with the challenge.</summary>
    /// <param name="action">One of <see cref="OpsEventAction"/>.</param>
    /// <param name="data">What it is about.</param>
    /// <param name="isAuto">Whether it has come by itself.</param>
    /// <param name="round">How many tasks were finished before; without it, as many as there are now.</param>
    internal void Report(int action, string data, bool isAuto = false, int? round = null) =>
        TessalyCommon.Instance.m_BI.OpsEventActionBI(action, round ?? m_TreasureInfo.treasureTaskCount, OpsEventType.GameFeature, data, "", isAuto, "");

    private void Play()
    {
        IsTreasureMode = true;
        Report(OpsEventAction.Play, (GetTreasureLevel() + 1).ToString(CultureInfo.InvariantCulture));
        ModuleCaller.ShowGameStartPanel?.Invoke();
    }

    private void NoteOpenedNow() => m_TreasureInfo.LastOpenTreasuretime = Clock.LocalNow.ToString("s", CultureInfo.InvariantCulture);

    /// <summary>What a wrong clock has written as a later day counts as now: the player waits until tomorrow, not until then.</summary>
    private bool WasOpenedToday()
    {
        if (getDateTimeFromString(m_TreasureInfo.LastOpenTreasuretime) > Clock.LocalNow)
        {
            NoteOpenedNow();
        }

        return todayAlreadyOpen(m_TreasureInfo.LastOpenTreasuretime);
    }
}
