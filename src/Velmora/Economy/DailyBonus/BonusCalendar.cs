using System.Globalization;
using Ostrel.Hosting;
using Ostrel.Timing;
using Velmora.AppShell.Positions;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Economy.Rewards;

namespace Velmora.Economy.DailyBonus;

/// <summary>Seven days in a row with a gift each. A day begins at four in the morning; who misses one begins again.</summary>
public static class BonusCalendar
{
    public const int Length = 7;

    private const int FirstHour = 4;
    private const string TimeFormat = "yyyy-MM-dd HH:mm:ss";

    private static StorageList<StorageDailyPartition> Days => StorageManager.Instance.GetStorage<StorageDeco>().StorageDailyAward.ListAwardState;

    /// <summary>Today's place among the days, from 0; 0 also when today is none of them.</summary>
    public static int GetToday(out bool isCollected)
    {
        var now = Clock.LocalNow;
        for (int i = 0; i < Days.Count; i++)
        {
            if (TryRead(Days[i].StartTime) is not { } start || TryRead(Days[i].EndTime) is not { } end)
            {
                Log.Error($"The daily bonus has a day from '{Days[i].StartTime}' to '{Days[i].EndTime}'.");
            }
            else if (start <= now && now < end)
            {
                isCollected = Days[i].IsGetedAward;
                return i;
            }
        }

        isCollected = false;
        return 0;
    }

    /// <summary>The same for who is about to take the gift: a new calendar begins where one has to.</summary>
    public static int Open(out bool isCollected)
    {
        int today = GetToday(out isCollected);
        if (isCollected || (today > 0 && Days.Take(today).All(static day => day.IsGetedAward)))
        {
            return today;
        }

        StorageManager.Instance.WithoutPlayer(Begin);
        return 0;
    }

    /// <summary>What there is on a day; nothing when the table's row can't be read.</summary>
    public static IReadOnlyList<(int Goods, int Count)> GetGifts(int day)
    {
        var row = TableManager.Instance.GetTableByID<TableDailyBonus>(day + 1);
        return row != null && GoodsList.Read(row.GoodsID, row.GoodsCount, ',') is { IsEven: true } list ? list.Items : [];
    }

    /// <summary>Gives the player what there is on a day, once.</summary>
    public static IReadOnlyList<AddGoodData> Collect(int day)
    {
        if (Days.Find(slot => slot.DayIndex == day) is not { IsGetedAward: false } open)
        {
            return [];
        }

        var gifts = GetGifts(day);
        if (gifts.Count == 0)
        {
            Log.Error($"Day {day + 1} of the daily bonus has no gift.");
        }

        List<AddGoodData> lines = [];
        StorageManager.Instance.SaveTogether(() =>
        {
            open.IsGetedAward = true;
            lines.AddRange(gifts.Select(static gift => AddGoodData.GiveAward(gift.Goods, gift.Count, TessalyPos.EachDayBonus)));
        });
        return lines;
    }

    private static void Begin()
    {
        var now = Clock.LocalNow;
        var first = now.Date.AddDays(now.Hour < FirstHour ? -1 : 0).AddHours(FirstHour);
        Days.Clear();
        for (int i = 0; i < Length; i++)
        {
            Days.Add(new StorageDailyPartition { DayIndex = i, StartTime = Write(first.AddDays(i)), EndTime = Write(first.AddDays(i + 1)) });
        }
    }

    private static string Write(DateTime time) => time.ToString(TimeFormat, CultureInfo.InvariantCulture);

    /// <summary>Older saves have the time as the player's language writes it.</summary>
    private static DateTime? TryRead(string? text) =>
        DateTime.TryParseExact(text, TimeFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out var time)
        || DateTime.TryParse(text, CultureInfo.CurrentCulture, out time)
        || DateTime.TryParse(text, CultureInfo.InvariantCulture, out time)
            ? time
            : null;
}
