/*
 * Plays seeded random lives against a test game and audits its ledger afterwards. Each simulated
 * day moves the clock, restarts the game, fetches the events, opens chests and plays levels; a win
 * in PlayLevel leads to GoHome, where streaks and passes begin, pay out and end. The draws come
 * from _luck, so an added or removed draw changes the rest of the run for a seed. At the end
 * CheckPurse and CheckGifts compare the ledger with the wallet and the reward table. The second
 * test lets Fortnight drive the days instead.
 */
using Autopilot;
using Ostrel.Timing;
using Velmora.AppShell.Positions;
using Velmora.ClientCore.Config;
using Velmora.Economy.Lives;
using Velmora.Economy.Rewards;
using Velmora.Economy.Wallet;
using Velmora.Events.Activities;
using Velmora.Events.ChestChallenge;
using Velmora.Events.Levels;
using Velmora.Events.MedalPass;
using Velmora.Events.WinStreak;

namespace Velmora.Tests.Events;

/// <summary>
/// A player lives through two weeks: he wins, loses, quits, kills the game, buys, stays away, and his clock is set back.
/// At the end his purse must hold exactly what was given less what was taken.
/// </summary>
public sealed class TwoWeeksTests : IDisposable
{
    private readonly EventGame _game = new();
    private Random _luck = new(0);
    /// <summary>
    /// The latest local date on which a new chest task was due. It starts at the smallest date, so
    /// the first day counts as new, and it only moves forward.
    /// </summary>
    private DateTime _lastTask;
    private int _wins;
    private int _chests;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void NothingIsGivenTwiceAndNothingIsLost(int seed)
    {
        _luck = new Random(seed);
        _game.Activities.Add(EventGame.CreateActivity(
            EActivityType.OPS_EVENT_TYPE_WIN_STREAK, "streak 1", TimeSpan.Zero, TimeSpan.FromDays(5), """{"playerMinLevel":1}"""));
        _game.Activities.Add(EventGame.CreateActivity(
            EActivityType.OPS_EVENT_TYPE_ONE_TIME_PASS, "pass 1", TimeSpan.Zero, TimeSpan.FromDays(6), """{"playerMinLevel":1,"resetCoinCount":50}"""));
        _game.Activities.Add(EventGame.CreateActivity(
            EActivityType.OPS_EVENT_TYPE_ONE_TIME_PASS, "pass 2", TimeSpan.FromDays(6), TimeSpan.FromDays(6), """{"playerMinLevel":1}"""));
        EventGame.Wallet.SetGoodsCount(GoodsId.Life, MLife.LifeMaxCount);

        for (int day = 1; day <= 14; day++)
        {
            // Next leaves out its upper bound: 10 to 29 hours, so a visit may fall on the same
            // date as the last or skip one. Day 11 is a long absence of 60.
            _game.Pass(TimeSpan.FromHours(day == 11 ? 60 : _luck.Next(10, 30)));
            if (day == 8)
            {
                // Comes after the forward step, so day 8 still nets 5 to 24 hours, yet its local
                // date may be one already played.
                _game.Pass(TimeSpan.FromHours(-5));
            }

            _game.Restart();
            WinStreekMgr.Instance.updateCountWhenExcepQuit();
            _game.Fetch();
            PlayChests();
            EventGame.Wallet.AddCoin(day % 4 == 0 ? 500 : 0, TessalyPos.PurchaseForCoinsOrItems);
            for (int level = 0; level < 12; level++)
            {
                PlayLevel();
                _game.Pass(TimeSpan.FromMinutes(_luck.Next(2, 20)));
                CheckBounds();
            }
        }

        OneTimePassMgr.Instance.NotShowEndActivityId = null;
        OneTimePassMgr.Instance.NoteEndShown();
        Assert.True(_wins > 40, $"{_wins} wins");
        CheckPurse();
        CheckGifts();
        // Three chests make a task, so what is left over belongs to one still open: 13 opened with
        // 4 tasks finished leaves 1. Three or more would be a finished task that wasn't counted.
        Assert.InRange(_chests - 3 * GameTreasureMgr.Instance.m_TreasureInfo.treasureTaskCount, 0, 2);
        Assert.Empty(_game.Game.Host.Errors);
    }

    /// <summary>Every notice comes up and leads on, no gift is given twice, and nothing keeps the player from going on.</summary>
    [Fact]
    public void EveryWindowOpensAndCloses()
    {
        EventGame.Wallet.AddLevel(TableManager.Instance.GetTableByID<TableGame>(0)!.levelMax - 60);
        var life = new Fortnight(_game.Game, () => EventGame.PlayLevel(_luck.Next(10) switch { < 7 => LevelResult.Won, 7 => LevelResult.Left, _ => LevelResult.Lost }));
        life.Live(levelsADay: 18);
        Assert.Equal(0, life.Stuck);
        Assert.Equal(
            [
                "CommonDialogPanel", "GameChestRewardPanel", "GameOnePassClosePanel", "GameOnePassPanel", "GameOpenChestPanel",
                "GameWinStreekClosePanel", "GameWinStreekLevePanel", "GameWinStreekOpenPanel",
            ],
            life.Windows.Keys);
        CheckPurse();
        CheckGifts();

        // There are coins in each chest.
        var task = GameTreasureMgr.Instance.m_TreasureInfo;
        // Each opened chest is expected to book coins once: two finished tasks and chest 1 of the
        // next make 3 * 2 + 1 = 7 entries.
        int chests = _game.Ledger.Entries.Count(entry => entry.Goods == GoodsId.Coin && entry.Reason.m_Pos == TessalyPos.ItemChangeReasonAndLevelsReward);
        Assert.Equal(3 * task.treasureTaskCount + Enumerable.Range(1, 3).Count(task.IsCollected), chests);
        Assert.True(task.treasureTaskCount >= 2);
        Assert.Empty(_game.Game.Host.Errors);
    }

    private static void CheckBounds()
    {
        var wallet = EventGame.Wallet;
        Assert.InRange(wallet.GetEnergys(), 0, MLife.LifeMaxCount);
        Assert.True(wallet.GetCoins() >= 0 && wallet.GetCashs() >= 0);
    }

    private void PlayLevel()
    {
        var (wallet, streak) = (EventGame.Wallet, WinStreekMgr.Instance);
        if (wallet.GetEnergys() == 0 && !MLifeManager.Instance.InfiniteLife())
        {
            return;
        }

        int before = streak.CurrentWinStreekLevel();
        // Of 20 draws 11 win, 4 lose, 2 leave, 1 restarts and 2 give null, which means that the
        // game is killed in the level.
        LevelResult? result = _luck.Next(20) switch { < 11 => LevelResult.Won, < 15 => LevelResult.Lost, < 17 => LevelResult.Left, 17 => LevelResult.Restarted, _ => null };
        EventGame.PlayLevel(result);
        // A win from 2 gives 3, and so does one from 3. A win without an active streak falls to
        // the last arm and must leave 0, like a loss, a departure or a kill.
        Assert.Equal(result switch { LevelResult.Won when streak.IsWinStreekActived() => Math.Min(before + 1, 3), LevelResult.Restarted => before, _ => 0 }, streak.CurrentWinStreekLevel());
        if (result == LevelResult.Won)
        {
            _wins++;
            wallet.AddCoin(_luck.Next(20, 80), TessalyPos.CompleteLevelGotCoin);
            GoHome();
        }
        else if (result == LevelResult.Lost && wallet.GetCoins() >= 300)
        {
            wallet.ConsumeCoin(300, TessalyPos.UseCoinPlayOn);
        }
        else if (result == null)
        {
            _game.Game.Frame();
            _game.Game.Frame();
            _game.Restart();
            WinStreekMgr.Instance.updateCountWhenExcepQuit();
        }
    }

    /// <summary>What the way home does: events begin and end, gifts are taken now and then.</summary>
    private void GoHome()
    {
        var (streak, pass) = (WinStreekMgr.Instance, OneTimePassMgr.Instance);
        if (streak.needShowOpenPanel())
        {
            streak.m_WinStreekInfo.IsShowOpenPanel = true;
            streak.ActiveWinStreek();
        }

        if (pass.needShowOpenPanel())
        {
            pass.Active();
        }
        else if (pass.needShowEndPanel())
        {
            pass.NoteEndShown();
        }

        if (_luck.Next(20) == 0)
        {
            // Goes one step past what checkShowRewardAnim reports and sends each step twice:
            // CheckGifts counts one gift for each step a ladder reached, so a call too early or
            // repeated must bring nothing.
            for (int step = 1; step <= pass.checkShowRewardAnim() + 1; step++)
            {
                pass.SendReward(step);
                pass.SendReward(step);
            }
        }

        if (pass.isActiveEnd())
        {
            pass.TryRestart();
        }
    }

    /// <summary>One task a day at most, also when the clock is set back; each of its chests opens once.</summary>
    private void PlayChests()
    {
        var chests = GameTreasureMgr.Instance;
        bool isNewDay = Clock.LocalNow.Date > _lastTask;
        bool isThereOne = chests.IsOpenTreasureTask() || isNewDay;
        // Stays as it is while an old task is open, so finishing that one uses up no day: a task
        // begun on the 3rd and finished on the 4th lets another begin on the 4th.
        _lastTask = chests.IsOpenTreasureTask() || !isNewDay ? _lastTask : Clock.LocalNow.Date;
        Assert.Equal(isThereOne, chests.checkClickAble());
        if (!isThereOne)
        {
            return;
        }

        var (task, rules) = (chests.m_TreasureInfo, TableManager.Instance.GetTableByID<TableLevelGroup>(1)!);
        Assert.Equal(chests.TotalLevelCount(), task.treasureLevels.Distinct().Count());
        // Adds 3 to 11 wins and stops at the total: 14 of 20 and a draw of 9 give 20, not 23. A
        // task can thus last several days.
        chests.SetTreasureLevel(Math.Min(chests.GetTreasureLevel() + _luck.Next(3, 12), chests.TotalLevelCount()));
        (int Wins, int Gift)[] all = [(rules.key_require_1, rules.reward_group_1), (rules.key_require_2, rules.reward_group_2), (rules.key_require_3, rules.reward_group_3)];
        for (int chest = 1; chest <= all.Length; chest++)
        {
            if (chests.GetTreasureLevel() >= all[chest - 1].Wins && !task.IsCollected(chest))
            {
                task.SetCollected(chest, true);
                foreach (var (goods, count) in GoodsList.ReadPairs(RandomLevelHelper.Instance.RandomGroup(all[chest - 1].Gift)))
                {
                    EventGame.Wallet.AddGoods(goods, count, TessalyPos.ItemChangeReasonAndLevelsReward);
                }

                _chests++;
            }
        }

        if (task.IsCollected(all.Length))
        {
            chests.finishTreasureTask();
        }
    }

    /// <summary>Every report continues the one before, and the last one ends with what the purse holds.</summary>
    private void CheckPurse()
    {
        // GroupBy keeps the order of the entries, so each chain can be followed from an empty
        // purse: +60, +500 and -300 must report 0, 60 and 560 before them and end at 260. Medals
        // are left out because their count begins at 0 again with a new ladder.
        foreach (var goods in _game.Ledger.Entries.Where(entry => entry.Goods is not (GoodsId.InfiniteLife or GoodsId.Medal or GoodsId.Life)).GroupBy(entry => entry.Goods))
        {
            int count = 0;
            foreach (var entry in goods)
            {
                Assert.Equal(count, entry.Before);
                count += entry.Amount;
            }

            Assert.Equal(count, EventGame.Wallet.GetGoodsCount(goods.Key));
        }
    }

    /// <summary>Each ladder has given the gifts of all steps that its medals reached, once.</summary>
    private void CheckGifts()
    {
        var medals = _game.Ledger.Entries.FindAll(entry => entry.Goods == GoodsId.Medal);
        // A ladder ends with the last medal entry or the one before an entry that starts from 0:
        // (0, +3), (3, +4), (0, +2) give 7 and 2.
        int[] ladders = [.. medals.Where((_, i) => i == medals.Count - 1 || medals[i + 1].Before == 0).Select(last => last.Before + last.Amount)];
        int[] gifts = [.. _game.Ledger.Entries
            .Where(entry => entry.Reason.m_Pos == TessalyPos.ItemChangeReason_ClaimEventReward)
            .DistinctBy(entry => entry.Reason)
            .Select(entry => (int)entry.Reason.m_Params![0]!)];
        int[] steps = [.. TableManager.Instance.GetTable<TableMakeBreakthroughReward>().Select(step => step.conditionArgument)];
        Assert.Contains(ladders, reached => reached >= steps[^1]);
        // With ladders of 7 and 2 and thresholds of 2, 5 and 7, gift 1 must be there twice, gifts
        // 2 and 3 once.
        Assert.Equal(steps.Select(step => ladders.Count(reached => reached >= step)), Enumerable.Range(1, steps.Length).Select(step => gifts.Count(gift => gift == step)));
    }
}
