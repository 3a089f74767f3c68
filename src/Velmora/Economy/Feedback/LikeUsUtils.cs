using Velmora.AppShell.Positions;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Economy.Rewards;
using Velmora.Net.Account;

namespace Velmora.Economy.Feedback;

/// <summary>When the game's Facebook page is shown to the player, and what he gets for that, once.</summary>
public static class LikeUsUtils
{
    public const string TimeKey = "LastShowLikeUsTimestamp";

    /// <summary>So often he was asked to connect to Facebook before somebody who isn't there is led to a page there.</summary>
    private const int FewestConnectPrompts = 3;

    private static StorageCommonData Saved => StorageManager.Instance.GetStorage<StorageDeco>().CommonData;

    private static TableLikeUs? Rule => TableManager.Instance.GetTableByID<TableLikeUs>(1);

    private static bool KnowsFacebook => AccountManager.Instance.HasBindFacebook() || Saved.ConnectFacebookNumber >= FewestConnectPrompts;

    /// <summary>After a won level.</summary>
    public static bool If_Should_Show_Like_Us() =>
        Rule is { } rule
        && IsOpen(rule)
        && KnowsFacebook
        && Saved.TodayCompleteLevelNumber >= rule.TheFirstPopLevelNumber
        && (PromptPause.TryBegin(TimeKey) || PromptPause.IsOver(TimeKey, rule.IntervalHourEachTime));

    /// <summary>When the player looks for a chapter that is still to come.</summary>
    public static bool If_Should_Show_Like_Us_CommingSoon() =>
        Rule is { } rule
        && IsOpen(rule)
        && (PromptPause.TryBegin(TimeKey) || (PromptPause.IsOver(TimeKey, rule.IntervalHourEachTime) && KnowsFacebook));

    /// <summary>The goods and how many; nothing when the table doesn't say it.</summary>
    public static (int Goods, int Count) GetReward() =>
        Rule is { } rule && GoodsList.ReadPairs(rule.Reward).FirstOrDefault() is { Goods: > 0 } reward ? reward : default;

    /// <summary>Gives the reward, once in a saved game.</summary>
    public static IReadOnlyList<AddGoodData> LikedUs()
    {
        var (goods, count) = GetReward();
        if (Saved.LikeUs || count <= 0)
        {
            return [];
        }

        Saved.LikeUs = true;
        return [AddGoodData.GiveAward(goods, count, TessalyPos.Fanpage)];
    }

    private static bool IsOpen(TableLikeUs rule) => rule.UnlockLevel < Popupbase.GetLevel() && !Saved.LikeUs;
}
