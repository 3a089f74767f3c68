using System.Globalization;
using Ostrel.Timing;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;

namespace Velmora.Decoration.Greetings;

/// <summary>Counts the levels that the player has won today. Some questions wait until he has had a good day.</summary>
internal static class WinsOfToday
{
    public static void Add(int wins)
    {
        var saved = StorageManager.Instance.GetStorage<StorageDeco>().CommonData;
        string today = Clock.LocalNow.ToString("yyyyMMdd", CultureInfo.InvariantCulture);
        if (saved.LastCompleteMatchDay != today)
        {
            saved.LastCompleteMatchDay = today;
            saved.TodayCompleteLevelNumber = 0;
        }

        saved.TodayCompleteLevelNumber += wins;
    }
}
