using Velmora.AppShell.Windows;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;

namespace Velmora.Economy.Feedback;

/// <summary>When the player is asked how he likes the game. Who has answered isn't asked again.</summary>
public static class RateUsUtils
{
    public const string TimeKey = "LastShowRateUsTimestamp";

    /// <param name="checkCompleteLevelNumer">Whether he must have won some levels today; not after a finished chapter.</param>
    public static bool Check_If_Should_Show_RatedUs(bool checkCompleteLevelNumer)
    {
        var saved = StorageManager.Instance.GetStorage<StorageDeco>().CommonData;
        if (TableManager.Instance.GetTableByID<TableRateUs>(1) is not { } rule || rule.UnlockLevel >= Popupbase.GetLevel() || saved.RateUs)
        {
            return false;
        }

        return PromptPause.TryBegin(TimeKey)
            || ((!checkCompleteLevelNumer || saved.TodayCompleteLevelNumber >= rule.TheFirstPopLevelNumber)
                && PromptPause.IsOver(TimeKey, rule.IntervalHourEachTime));
    }
}
