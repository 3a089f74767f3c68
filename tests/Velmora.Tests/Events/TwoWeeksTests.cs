using Ostrel.Preferences;
using Velmora.AppShell.Positions;
using Velmora.Economy.Wallet;
using Velmora.Events.Activities;
using Velmora.Events.ChestChallenge;
using Velmora.Events.Lives;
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
    private int _wins;

    private enum Result
    {
        Won,
        Lost,
        Killed,
    }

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
            _game.Pass(TimeSpan.FromHours(_luck.Next(10, 30)));
            if (day == 8)
            {
                _game.Pass(TimeSpan.FromHours(-5));
            }

            _game.Restart();
            WinStreekMgr.Instance.updateCountWhenExcepQuit();
            _game.Fetch();
            PlayChests();
            for (int level = 0; level < 12; level++)
            {
                PlayLevel();
                _game.Pass(TimeSpan.FromMinutes(_luck.Next(2, 20)));
                CheckBounds();
            }
        }

        OneTimePassMgr.Instance.AddWardByFinish();
        Assert.True(_wins > 40, $"{_wins} wins");
        CheckPurse();
        CheckGifts();
        Assert.Empty(_game.Game.Host.Errors);
    }

    private static TessalyPosData Because(TessalyPos pos) => new() { m_Pos = pos };

    private static void CheckBounds()
    {
        var wallet = EventGame.Wallet;
        Assert.InRange(wallet.GetEnergys(), 0, MLife.LifeMaxCount);
        Assert.InRange(WinStreekMgr.Instance.CurrentWinStreekLevel(), 0, WinStreekMgr.HighestLevel);
        Assert.True(wallet.GetCoins() >= 0 && wallet.GetCashs() >= 0);
    }

    private void PlayLevel()
    {
        var (wallet, streak, pass) = (EventGame.Wallet, WinStreekMgr.Instance, OneTimePassMgr.Instance);
        if (wallet.GetEnergys() == 0 && !MLifeManager.Instance.InfiniteLife())
        {
            return;
        }

        int level = wallet.GetLevel();
        wallet.ConsumeEnergy(1, TessalyPos.TimeLengthGot);
        PreferenceStore.Set($"EnterTime_Level{level}", pass.EnterCount(level) + 1);
        streak.lastStreakLevel = streak.CurrentWinStreekLevel();
        streak.m_WinStreekInfo.WinStreekLevel = 0;
        switch ((Result)(_luck.Next(10) is var roll && roll < 6 ? 0 : roll < 9 ? 1 : 2))
        {
            case Result.Won:
                _wins++;
                wallet.AddEnergy(1, TessalyPos.TimeLengthGot);
                wallet.AddCoin(_luck.Next(20, 80), TessalyPos.ItemChangeReason_PassLevel);
                wallet.AddCash(1, TessalyPos.ItemChangeReason_PassLevel);
                wallet.AddLevel(1);
                if (pass.isActiveStart())
                {
                    wallet.AddGoods(GoodsId.Medal, pass.AddRewardCount(pass.EnterCount(level)), TessalyPos.ItemChangeReason_PassLevel);
                }

                streak.m_WinStreekInfo.WinStreekLevel = streak.lastStreakLevel;
                if (streak.IsWinStreekActived())
                {
                    streak.SetWinStreekLevel(true);
                }

                GoHome();
                break;
            case Result.Lost:
                streak.SetWinStreekLevel(false);
                if (wallet.GetCoins() >= 200)
                {
                    wallet.ConsumeCoin(200, TessalyPos.ItemChangeReason_RefreshEventReward);
                }

                break;
            default:
                _game.Game.Frame();
                _game.Game.Frame();
                _game.Restart();
                WinStreekMgr.Instance.updateCountWhenExcepQuit();
                Assert.Equal(0, WinStreekMgr.Instance.CurrentWinStreekLevel());
                break;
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
            pass.DisActive();
            pass.NoteEndShown();
            pass.AddWardByFinish();
        }

        if (_luck.Next(3) == 0)
        {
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

    /// <summary>Each day a task of fifteen levels; one that is open stays.</summary>
    private void PlayChests()
    {
        var chests = GameTreasureMgr.Instance;
        Assert.True(chests.checkClickAble());
        var levels = chests.m_TreasureInfo.treasureLevels;
        Assert.Equal(levels.Length, levels.Distinct().Count());
        chests.SetTreasureLevel(chests.GetTreasureLevel() + 8);
        if (chests.GetTreasureLevel() >= chests.TotalLevelCount())
        {
            EventGame.Wallet.AddGoods(GoodsId.Hammer, 1, Because(TessalyPos.ItemChangeReasonAndLevelsReward));
            chests.finishTreasureTask();
            Assert.Equal(chests.todayAlreadyOpen(chests.m_TreasureInfo.LastOpenTreasuretime), !chests.checkClickAble());
        }
    }

    /// <summary>Every report continues the one before, and the last one ends with what the purse holds.</summary>
    private void CheckPurse()
    {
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

    /// <summary>Each step of each ladder was given once, and never a higher one without those below.</summary>
    private void CheckGifts()
    {
        var gifts = _game.Ledger.Entries
            .Where(entry => entry.Reason.m_Pos == TessalyPos.ItemChangeReason_ClaimEventReward)
            .Select(entry => (Step: (int)entry.Reason.m_Params![0]!, Ladder: (entry.Reason.m_Params[1], entry.Reason.m_Params[2]), entry.Reason))
            .DistinctBy(gift => gift.Reason)
            .GroupBy(gift => gift.Ladder)
            .ToList();
        Assert.NotEmpty(gifts);
        foreach (var ladder in gifts)
        {
            Assert.Equal(Enumerable.Range(1, ladder.Count()), ladder.Select(gift => gift.Step).Order());
        }
    }
}
