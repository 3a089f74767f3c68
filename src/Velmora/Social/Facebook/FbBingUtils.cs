using System.Globalization;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.ClientCore.Utilities;
using Velmora.Economy.Letters;
using Velmora.Economy.Wallet;
using Velmora.Net.Account;

namespace Velmora.Social.Facebook;

/// <summary>Whether it is time to propose a connection to Facebook, and what that brings.</summary>
public static class FbBingUtils
{
    /// <summary>When it was proposed last, in seconds since 1970.</summary>
    public const string TimeKey = "LastShowFbBingTimestamp";

    /// <summary>How many coins the first connection brings, as text; they come with a letter.</summary>
    public static string Reward => Row.Reward.Split(',') is [_, var amount, ..] ? amount : "";

    /// <summary>Whether that waits for the player now. With another saved game he may have had it before.</summary>
    public static bool IsRewardInLetter => MailModel.Instance.HasGift(GoodsId.Coin, Utils.StrToInt(Reward));

    /// <summary>Whether the player has had that.</summary>
    public static bool IsRewarded => Saved.ConnectFacebook;

    private static TableFBLogin Row => TableManager.Instance.GetTableByID<TableFBLogin>(1) ?? new TableFBLogin();

    private static StorageCommonData Saved => StorageManager.Instance.GetStorage<StorageDeco>().CommonData;

    public static int GetCompleteLevelNumber() => Row.TheFirstPopLevelNumber;

    public static int GetStartShowFbBingLevel() => Row.UnlockLevel;

    /// <param name="checkCompleteLevel">Whether enough levels must have been won today.</param>
    public static bool Check_If_Should_Show_FbBing(bool checkCompleteLevel)
    {
        if (AccountManager.Instance.HasBindFacebook()
            || (checkCompleteLevel && Saved.TodayCompleteLevelNumber < GetCompleteLevelNumber())
            || Popupbase.GetLevel() <= GetStartShowFbBingLevel()
            || Saved.ConnectFacebook)
        {
            return false;
        }

        if (!CacheUtil.HasKey(TimeKey))
        {
            CacheUtil.SaveString(TimeKey, "0");
            return true;
        }

        CheckTimeStampForOlderVersion();
        _ = long.TryParse(CacheUtil.GetString(TimeKey, "0"), NumberStyles.Integer, CultureInfo.InvariantCulture, out long last);
        return Popupbase.GetTimestamp() - last > (long)Row.IntervalHourEachTime * Popupbase.OneHourSeconds;
    }

    /// <summary>Older versions wrote milliseconds.</summary>
    public static void CheckTimeStampForOlderVersion()
    {
        if (CacheUtil.GetString(TimeKey, "0").Length > Popupbase.TimeStampLengthValve)
        {
            CacheUtil.SaveString(TimeKey, "0");
        }
    }
}
