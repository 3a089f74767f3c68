/*
 * Takes one life when LevelNews announces that a level begins and settles up at its end: a restart
 * returns the life, a win returns it with coins and cash, and a loss or a level given up returns
 * nothing.
 */
using Velmora.AppShell.Positions;
using Velmora.Economy.Lives;
using Velmora.Economy.Wallet;

namespace Velmora.Events.Levels;

/// <summary>A level costs a life. Its win brings that back, and the reward with it.</summary>
internal sealed class LevelPurse : ILevelListener
{
    private static MUserInfoManager Wallet => MUserInfoManager.Instance;

    public void OnBegin(PlayedLevel level)
    {
        MLifeManager.Instance.gameFailUsedEnergy = MLifeManager.Instance.InfiniteLife();
        Wallet.ConsumeEnergy(1, TessalyPos.EnterLevelCostEnergy);
    }

    public void OnEnd(PlayedLevel level, LevelResult result)
    {
        MLifeManager.Instance.gameFailUsedEnergy = true;
        if (result == LevelResult.Restarted)
        {
            Wallet.AddEnergy(1, TessalyPos.ItemChangeReasonDeadlockRestart);
        }
        else if (result == LevelResult.Won)
        {
            // Moves the player on before the later listeners hear of the win; level.Number still
            // names the level that was won.
            level.Advance();
            Wallet.AddCoin(level.Coins, TessalyPos.CompleteLevelGotCoin);
            if (level.Cash > 0)
            {
                Wallet.AddCash(level.Cash, TessalyPos.CompleteLevelGotCash);
            }

            Wallet.AddEnergy(1, TessalyPos.CompleteLevelGotEnergy);
        }
    }
}
