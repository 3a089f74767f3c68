using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.Board.Play;
using Velmora.Economy.Wallet;
using Velmora.Events.Levels;
using Velmora.Level.Session;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Level.Rules;

/// <content>How a level ends, and what is left of it.</content>
public abstract partial class LevelRule
{
    /// <summary>Boosters for which there was no room come back with the next move.</summary>
    private static void AddRestBooster()
    {
        var session = SessionInfo.current;
        session.mBooster.AddRange(session.mSecondBooster);
        session.mSecondBooster.Clear();
    }

    /// <summary>Called when the last goal is met. From now on the reward belongs to the player, whatever he sees of the end.</summary>
    internal static void TakeReward()
    {
        var (helper, wallet, level) = (LevelHelper.Instance, MUserInfoManager.Instance, SessionInfo.current.played);
        if (level.Result != null)
        {
            return;
        }

        helper.CacheUserBanknode = wallet.GetCashs();
        helper.CacheUserCoin = wallet.GetCoins();
        helper.cash = level.Cash;
        helper.LevelClearReward = helper.OwnedReward = level.Coins;
        LevelNews.Instance.End(level, LevelResult.Won);
    }

    /// <summary>Called when the player has seen it all.</summary>
    private void GameSuccess()
    {
        Project.onLevelComplete.Call();
        Project.onLevelEnd.Call();
        Project.ClearDelegates();
        var record = biEventMatch.MatchLevel;
        LevelHelper.Instance.LevelClearReward = LevelHelper.Instance.OwnedReward;
        record.Coin = (uint)LevelHelper.Instance.LevelClearReward;
        record.Cash = (uint)LevelHelper.Instance.cash;
        record.LevelDifficulty = (uint)SessionInfo.current.played.Difficulty;
        ReportBonus(LevelHelper.Instance.LevelClearReward - SessionInfo.current.played.Coins);
        biEventMatch.SendGameEvent("PASS");
        TessalyCommon.Instance.m_Music.PlaySound(TessalyCommonConst.Match_LEVEL_SUCCEED_ID);
        LevelShow.current.ShowWin();
        SessionAssistant.main.Quit();
    }

    /// <param name="coins">What the special pieces have brought after the last goal. The player has it.</param>
    private static void ReportBonus(int coins)
    {
        if (coins > 0)
        {
            int before = MUserInfoManager.Instance.GetCoins() - coins;
            var reason = new TessalyPosData { m_Pos = TessalyPos.CompleteLevelGotCoin };
            TessalyCommon.Instance.m_BI.ItemChange_BI(BiEventDecoration.Types.Item.Coin, before, coins, reason, GoodsId.Coin);
        }
    }

    /// <summary>No tap can do anything any more. Whatever the player does now, it has cost him nothing.</summary>
    private void GiveBack()
    {
        gameFailedAfterShuffle = true;
        biEventMatch.SendGameEvent("DEADLOCK");
        LevelNews.Instance.End(SessionInfo.current.played, LevelResult.Restarted);
        RestartConfig.Instance.GiveBack();
    }

    /// <summary>The player wants no more of it. What is still at work on the board decides nothing any more, unless it has done so while he was asked.</summary>
    public void Leave()
    {
        if (!CanBeLeft)
        {
            return;
        }

        StopAllRoutines();
        StandStill();
        GiveUp(LevelResult.Left, "Quit");
    }

    /// <summary>Ends the level as if its last goal had been met and the bonus seen.</summary>
    internal void WinAtOnce()
    {
        if (CanBeLeft)
        {
            StopAllRoutines();
            StandStill();
            TakeReward();
            GameSuccess();
        }
    }

    /// <summary>The life that the level has cost doesn't come back.</summary>
    /// <param name="result">What the player has done.</param>
    /// <param name="report">How it is reported.</param>
    private void GiveUp(LevelResult result, string report)
    {
        LevelNews.Instance.End(SessionInfo.current.played, result);
        biEventMatch.MatchLevel.PlayerMove = (uint)UsedMoves;
        biEventMatch.SendGameEvent(report);
        LevelShow.current.ShowRetry();
    }
}
