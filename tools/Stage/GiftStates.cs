/*
 * Puts the player's storage into a known state and then pops up a letter or the daily bonus on a
 * chosen day. Open finds the action by its name, clears the storage, sets the coins and only then
 * runs the action, which adds what its window needs.
 */
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Economy.DailyBonus;
using Velmora.Economy.Wallet;
using VornixSDK.Network.API.Protocol;

namespace Stage;

/// <summary>Opens the windows that give something, in each of their states.</summary>
internal static class GiftStates
{
    private static readonly Dictionary<string, Action> States = new()
    {
        ["day-3"] = static () => ShowDay(3),
        ["day-7"] = static () => ShowDay(7),
        ["letter-short"] = static () => ShowLetter("Hello!", "The kettle is on."),
        ["letter-long"] = static () => ShowLetter("News from the house", string.Join("\n", Enumerable.Repeat("The roof is tight again, and Bolster has found the one chair that was not meant for him.", 5))),
    };

    public static IEnumerable<string> Names => States.Keys;

    public static void Open(string name)
    {
        // An unknown name is refused before the storage is cleared.
        if (!States.TryGetValue(name, out var open))
        {
            throw new FileNotFoundException($"There is no gift '{name}'. There are {string.Join(", ", Names)}.");
        }

        StorageManager.Instance.Clear();
        MUserInfoManager.Instance.SetGoodsCount(GoodsId.Coin, 1250);
        open();
    }

    /// <summary>Without gifts.</summary>
    private static void ShowLetter(string title, string text) =>
        PopWindowBuilder.Pop(PopName.GameEmailPanel, new Mail { MailInfo = new Mail.Types.MailInfo { Title = title, Message = text } });

    /// <summary>The player has come on all the days before.</summary>
    private static void ShowDay(int number)
    {
        // Comes before the list is read, because Open has just emptied the storage.
        BonusCalendar.Open(out _);
        var days = StorageManager.Instance.GetStorage<StorageDeco>().StorageDailyAward.ListAwardState;
        (days[number - 1].StartTime, days[0].StartTime) = (days[0].StartTime, days[number - 1].StartTime);
        (days[number - 1].EndTime, days[0].EndTime) = (days[0].EndTime, days[number - 1].EndTime);
        // Start and end have moved together, so day 3 now has the first entry's times and the
        // first entry has those of day 3. The two entries before day 3 are then marked as taken;
        // for day 1 nothing would change.
        foreach (var day in days.Take(number - 1))
        {
            day.IsGetedAward = true;
        }

        PopWindowBuilder.Pop(PopName.GameDailyAwardPanel);
    }
}
