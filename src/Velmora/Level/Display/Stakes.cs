using System.Globalization;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;
using Velmora.AppShell.Services;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Resources;
using Velmora.Economy.Lives;
using Velmora.Events.MedalPass;
using Velmora.Events.WinStreak;
using Velmora.Level.Session;

namespace Velmora.Level.Display;

/// <summary>Shows what a player loses who gives a level up.</summary>
internal static class Stakes
{
    /// <summary>From the fourth attempt on a win brings always the same.</summary>
    public const int LastAttempt = 4;

    /// <summary>The streak that he has brought along; 0 for none.</summary>
    public static int Streak => WinStreekMgr.Instance.IsWinStreekActived() ? WinStreekMgr.Instance.lastStreakLevel : 0;

    public static int Attempt => SessionInfo.current.played.Attempt;

    /// <summary>Whether the level has cost a life. One that was begun with unlimited lives hasn't.</summary>
    public static bool HasLife => !MLifeManager.Instance.gameFailUsedEnergy;

    /// <summary>What the player reads beside it.</summary>
    public static string Sentence => LocaleConfigManager.Instance.GetLocalizedString(TessalyCommonConst.GetLocalKey(
        !OneTimePassMgr.Instance.isActiveStart() ? "UI_EVENT_STREAK_PLAY_ON_Msg" : Streak > 0 ? "UI_ONE_THROUGH_End_2" : "UI_ONE_THROUGH_End_1"));

    public static void AddLife(Scenode row) => Add("LifeItem", row);

    public static void AddStreak(Scenode row) => Add($"WinSteakItem{Streak}", row);

    /// <summary>The medals that a win at an attempt brings.</summary>
    public static void AddMedals(Scenode row, int attempt)
    {
        var medals = Add("OnePassItem", row);
        medals.Get<Image>("Icon").Sprite = AssetLoaderUtils.GetSprite(
            AssetLoaderUtils.publictexture_prefix,
            $"ui_onepass_icon_medal{Math.Clamp(attempt, 1, LastAttempt)}");
        medals.Get<Label>("Amount").Text = OneTimePassMgr.Instance.AddRewardCount(attempt).ToString(CultureInfo.CurrentCulture);
    }

    /// <summary>Reports how the player decides.</summary>
    public static void Report(int action)
    {
        if (OneTimePassMgr.Instance.isActiveStart())
        {
            OneTimePassMgr.Instance.Report(action, Attempt.ToString(CultureInfo.InvariantCulture));
        }
    }

    private static Scenode Add(string name, Scenode row)
    {
        var item = AssetLoaderUtils.GetScenode(PopWindow.Prefab_Item_Prefix + name)!.Instantiate(row);
        TextLocaleHelper.SetTextLocale(item);
        return item;
    }
}
