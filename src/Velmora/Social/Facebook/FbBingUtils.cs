using System.Globalization;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Economy.Feedback;
using Velmora.Economy.Letters;
using Velmora.Economy.Rewards;
using Velmora.Economy.Wallet;
using Velmora.Net.Account;

namespace Velmora.Social.Facebook;

/// <summary>Whether it is time to propose a connection to Facebook, and what that brings.</summary>
public static class FbBingUtils
{
    /// <summary>When it was proposed last, in seconds since 1970.</summary>
    public const string TimeKey = "LastShowFbBingTimestamp";

    /// <summary>How many coins the first connection brings, as text; they come with a letter.</summary>
    public static string Reward => Coins.ToString(CultureInfo.InvariantCulture);

    /// <summary>Whether that waits for the player now. With another saved game he may have had it before.</summary>
    public static bool IsRewardInLetter => MailModel.Instance.HasGift(GoodsId.Coin, Coins);

    /// <summary>Whether the player has had that.</summary>
    public static bool IsRewarded => Saved.ConnectFacebook;

    private static int Coins => GoodsList.ReadPairs(Row.Reward).FirstOrDefault().Count;

    private static TableFBLogin Row => TableManager.Instance.GetTableByID<TableFBLogin>(1) ?? new TableFBLogin();

    private static StorageCommonData Saved => StorageManager.Instance.GetStorage<StorageDeco>().CommonData;

    public static int GetCompleteLevelNumber() => Row.TheFirstPopLevelNumber;

    public static int GetStartShowFbBingLevel() => Row.UnlockLevel;

    /// <param name="checkCompleteLevel">Whether enough levels must have been won today.</param>
    public static bool Check_If_Should_Show_FbBing(bool checkCompleteLevel) =>
        !AccountManager.Instance.HasBindFacebook()
            && (!checkCompleteLevel || Saved.TodayCompleteLevelNumber >= GetCompleteLevelNumber())
            && Popupbase.GetLevel() > GetStartShowFbBingLevel()
            && !Saved.ConnectFacebook
            && (PromptPause.TryBegin(TimeKey) || PromptPause.IsOver(TimeKey, Row.IntervalHourEachTime));
}
