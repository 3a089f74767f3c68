using System.Globalization;
using Ostrel.Preferences;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Config;
using Velmora.Economy.Wallet;
using Velmora.Level.Guide;

namespace Stage;

/// <summary>Shows what a level teaches, to a player who owns what it takes.</summary>
internal static class Lessons
{
    /// <summary>Those that are aimed in a level.</summary>
    public static readonly int[] Boosters = [GoodsId.Hammer, GoodsId.Row, GoodsId.Column, GoodsId.BigBomb];

    /// <returns>What has to be opened to see it: the level, or the window in front of it.</returns>
    public static string Prepare(string level)
    {
        MUserInfoManager.Instance.SetLevel(int.Parse(level, CultureInfo.InvariantCulture));
        foreach (int booster in Boosters)
        {
            MUserInfoManager.Instance.AddGoods(booster, 3, TessalyPos.Debug);
        }

        // Most are taught only once.
        PreferenceStore.Delete($"postpositionbooster_{level}");
        string first = $"Guide{GuideType.InHome}{level}_0";
        return TableManager.Instance.GetTable<TableMGuide>().Any(row => row.name == first) ? nameof(PopName.GameStartPanel) : $"level:{level}";
    }
}
