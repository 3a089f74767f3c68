using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.Board.Play;
using Velmora.ClientCore.Config;
using Velmora.Economy.Wallet;
using Velmora.Events.Activities;
using Velmora.Events.ChestChallenge;
using Velmora.Events.MedalPass;
using Velmora.Events.WinStreak;
using Velmora.Level.Session;

namespace Velmora.Level.Rules;

/// <content>What a level brings, won or lost.</content>
public abstract partial class LevelRule
{
    private const int LevelWonSound = 100305;

    /// <summary>Boosters for which there was no room come back with the next move.</summary>
    private static void ReleaseBoosters()
    {
        var session = SessionInfo.current;
        session.mBooster.AddRange(session.mSecondBooster);
        session.mSecondBooster.Clear();
    }

    private void GameSuccess()
    {
        var record = biEventMatch.MatchLevel;
        var helper = LevelHelper.Instance;
        var wallet = MUserInfoManager.Instance;
        var treasure = GameTreasureMgr.Instance;
        record.Coin = (uint)helper.LevelClearReward;
        int levelMax = StoreManager.Instance.getLastGameConfig()?.levelMax ?? 0;
        int played = 0;
        if (treasure.IsTreasureMode)
        {
            played = treasure.getLevel(treasure.GetTreasureLevel());
        }
        else if (wallet.GetLevel() <= levelMax)
        {
            played = wallet.GetLevel();
            wallet.AddLevel(1);
        }

        Project.onLevelComplete.Invoke();
        Project.onLevelEnd.Invoke();
        Project.ClearDelegates();
        helper.cash = TableManager.Instance.GetTableByID<TableGame>(0)?.win_reward_cash ?? 0;
        helper.CacheUserBanknode = wallet.GetCashs();
        helper.CacheUserCoin = wallet.GetCoins();
        wallet.AddCoin(helper.LevelClearReward, TessalyPos.CompleteLevelGotCoin);
        if (!treasure.IsTreasureMode)
        {
            record.Cash = (uint)helper.cash;
            wallet.AddCash(helper.cash, TessalyPos.CompleteLevelGotCash);
        }

        int judged = treasure.IsTreasureMode ? played : wallet.GetLevel();
        if (treasure.IsTreasureMode || judged < levelMax)
        {
            record.LevelDifficulty = (uint)RandomLevelHelper.Instance.getLevelDiffcult(judged);
        }

        wallet.AddEnergy(1, TessalyPos.CompleteLevelGotEnergy);
        TessalyCommon.Instance.m_Music.PlaySound(LevelWonSound);
        biEventMatch.End("PASS");
        WinStreekMgr.Instance.m_WinStreekInfo.WinStreekLevel = WinStreekMgr.Instance.lastStreakLevel;
        GiveMedals(played);
        LevelShow.current.ShowWin();
        SessionAssistant.main.Quit();
    }

    private static void GiveMedals(int played)
    {
        var pass = OneTimePassMgr.Instance;
        if (!pass.isActiveStart())
        {
            return;
        }

        MUserInfoManager.Instance.AddGoods(GoodsId.Medal, pass.AddRewardCount(pass.EnterCount(played)), new TessalyPosData
        {
            m_Pos = TessalyPos.ItemChangeReason_PassLevel,
            m_Params = [played, pass.m_OneTimePassInfo.OneTimePlayCount, (int)EActivityType.OPS_EVENT_TYPE_ONE_TIME_PASS],
        });
    }

    /// <summary>The player wants no more of it. What is still at work on the board decides nothing any more.</summary>
    public void Leave()
    {
        StopAllRoutines();
        StandStill();
        GiveUp("Quit");
    }

    /// <summary>The life that the level has cost doesn't come back.</summary>
    /// <param name="result">How it is reported.</param>
    private void GiveUp(string result)
    {
        var streak = WinStreekMgr.Instance;
        if (streak.IsWinStreekActived() && streak.lastStreakLevel > 0)
        {
            streak.m_WinStreekInfo.WinStreekLevel = streak.lastStreakLevel;
            streak.SetWinStreekLevel(won: false);
        }

        biEventMatch.MatchLevel.PlayerMove = (uint)UsedMoves;
        biEventMatch.End(result);
        LevelShow.current.ShowRetry();
    }
}
