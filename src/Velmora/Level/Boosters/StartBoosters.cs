using System.Collections.Immutable;
using Ostrel.Hosting;
using Velmora.AppShell.Positions;
using Velmora.Board.Contents;
using Velmora.Economy.Wallet;
using Velmora.Events.WinStreak;
using Velmora.Level.Rules;
using Velmora.Level.Session;

namespace Velmora.Level.Boosters;

/// <summary>What comes onto the board before the first move.</summary>
internal static class StartBoosters
{
    /// <summary>The templates of goods 100 to 103.</summary>
    private static readonly ImmutableArray<string> boosterPrefabName = ["AddHorvGrayBombBooster", "AddGrayBombBooster", "AddDisoBombBooster", "AddMoveBooster_1"];

    /// <summary>The gifts of the streak that the player carries into the level.</summary>
    public static void GenerateWinStreekBoosters()
    {
        var streak = WinStreekMgr.Instance;
        if (streak.IsWinStreekActived() && streak.CurrentWinStreekLevel() is > 0 and var level)
        {
            foreach (int goods in streak.sortBoosters(level))
            {
                TryQueue(boosterPrefabName[goods % 100]);
            }
        }
    }

    /// <summary>Those that he has chosen to take along. Now they are paid.</summary>
    public static void GenerateBoosters()
    {
        var chosen = LevelHelper.Instance.FrontBoosters;
        foreach (var (goods, name) in chosen.OrderBy(static booster => booster.Key))
        {
            if (MUserInfoManager.Instance.GetGoodsCount(goods) > 0 && TryQueue(name))
            {
                SessionInfo.current.boosterSelected = true;
                RestartConfig.Instance.RecordFrontBoosters[goods] = name;
                MUserInfoManager.Instance.ConsumeGoods(goods, 1, new TessalyPosData { m_Pos = TessalyPos.BeforeEnterLevelUseItem });
            }
        }

        chosen.Clear();
    }

    private static bool TryQueue(string name)
    {
        if (Content.GetPrefab<IBooster>(name, ContentType.Booster) is not { } booster)
        {
            Log.Error($"There is no booster '{name}'.");
            return false;
        }

        SessionInfo.current.mBooster.Add(booster);
        return true;
    }
}
