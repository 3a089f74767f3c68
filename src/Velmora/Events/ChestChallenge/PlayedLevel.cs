using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.Economy.Wallet;

namespace Velmora.Events.ChestChallenge;

/// <summary>Which level the player is in, on the main road or in the challenge.</summary>
public static class PlayedLevel
{
    extension(TessalyCommon common)
    {
        /// <summary>The level being played in the chest challenge, else the player's level.</summary>
        public static int GetPlayedLevel()
        {
            var challenge = GameTreasureMgr.Instance;
            return challenge.IsTreasureMode ? challenge.getLevel(challenge.GetTreasureLevel()) : MUserInfoManager.Instance.GetLevel();
        }

        /// <summary>Reports that the player has come to a position in a level.</summary>
        public void InvokeMatchBI(TessalyPos pos) =>
            common.m_BI.BIListening(new TessalyPosData { m_Pos = pos, m_Params = [TessalyCommon.GetPlayedLevel()] });
    }
}
