using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.ClientCore.Utilities;

namespace Velmora.Decoration.Greetings;

/// <summary>Counts the levels that the player has won today. Some questions wait until he has had a good day.</summary>
internal static class WinsOfToday
{
    public static void Add(int wins)
    {
        var saved = StorageManager.Instance.GetStorage<StorageDeco>().CommonData;
        string today = Utils.GetDayString();
        if (saved.LastCompleteMatchDay != today)
        {
            saved.LastCompleteMatchDay = today;
            saved.TodayCompleteLevelNumber = 0;
        }

        saved.TodayCompleteLevelNumber += wins;
    }
}
