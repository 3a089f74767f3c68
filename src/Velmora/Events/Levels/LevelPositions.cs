using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;

namespace Velmora.Events.Levels;

/// <summary>What the services can say about the player's level.</summary>
public static class LevelPositions
{
    extension(TessalyCommon common)
    {
        /// <summary>The player's next level, also while he plays it.</summary>
        public static int GetPlayedLevel() => PlayedLevel.GetNext().Number;

        /// <summary>Reports that the player has come to a position in a level.</summary>
        public void InvokeMatchBI(TessalyPos pos) =>
            common.m_BI.BIListening(new TessalyPosData { m_Pos = pos, m_Params = [TessalyCommon.GetPlayedLevel()] });
    }
}
