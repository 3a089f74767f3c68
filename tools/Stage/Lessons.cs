using Velmora.AppShell.Positions;
using Velmora.Economy.Wallet;
using Velmora.Level.Loading;

namespace Stage;

/// <summary>Shows what a level teaches, to a player who owns what it takes.</summary>
internal static class Lessons
{
    public static void Begin(int level)
    {
        foreach (int booster in (int[])[200, 201, 202, 203])
        {
            MUserInfoManager.Instance.AddGoods(booster, 3, TessalyPos.Debug);
        }

        MUserInfoManager.Instance.SetLevel(level);
        LevelsManager.Instance.StartLevel(level);
    }
}
