/*
 * Checks the calendar of daily gifts, by direct calls for its days and through its window for what
 * the player sees. The calendar tests are chains of Visit, which opens the calendar, takes the
 * gift and names the day, with the host's clock moved in between. The calendar's state lies in the
 * saved records, so it lasts from one visit to the next within a case.
 */
using System.Globalization;
using Ostrel.Hosting;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Economy.DailyBonus;
using Velmora.Economy.Wallet;
using Velmora.Tests.AppShell;
using Velmora.Tests.ClientCore.Storage;

namespace Velmora.Tests.Economy;

public sealed class DailyBonusTests : IDisposable
{
    private readonly WindowGame game = new();

    public DailyBonusTests() => Saves.Load();

    /// <summary>
    /// Looked up in the storage at each use. The entries are objects, so a change to one is a
    /// change to the saved record.
    /// </summary>
    private static StorageList<StorageDailyPartition> Days => StorageManager.Instance.GetStorage<StorageDeco>().StorageDailyAward.ListAwardState;

    public void Dispose() => game.Dispose();

    /// <summary>What a player gets who comes after so many hours each time. The first visit is at nine in the morning.</summary>
    [Theory]
    [InlineData("24 24 24 24 24 24 24 24", "1 2 3 4 5 6 7 1 2")]
    [InlineData("24 24 48 24", "1 2 3 1 2")]
    [InlineData("18.9 0.2", "1 - 2")]
    [InlineData("1 23 -48 24", "1 - 2 1 2")]
    [InlineData("168 24", "1 1 2")]
    public void EachDayHasItsGift(string pauses, string days)
    {
        // The first visit needs no pause, so there is one more day than pauses. In "18.9 0.2" the
        // visits are at 9:00, 3:54 and 4:06: at 3:54 it is still the first day, at 4:06 the
        // second. A day left out, or a clock set back by 48 hours, starts again at 1, and so does
        // the day after the seventh.
        var taken = new List<string> { Visit() };
        foreach (string hours in pauses.Split(' '))
        {
            // The invariant culture reads "18.9" with its point whatever the language of the
            // machine.
            game.Game.Host.Clock.Advance(TimeSpan.FromHours(double.Parse(hours, CultureInfo.InvariantCulture)));
            taken.Add(Visit());
        }

        Assert.Equal(days, string.Join(' ', taken));
    }

    /// <summary>In the middle of a calendar the game is ended, and the player has another language from then on.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ACalendarOutlivesTheLanguage(bool isFromAnOlderGame)
    {
        var language = CultureInfo.CurrentCulture;
        try
        {
            // German writes dates with the day first and with points, so a date read by the rules
            // of another language fails or changes.
            CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("de-DE");
            Visit();
            if (isFromAnOlderGame)
            {
                // Puts the saved times into the German form, as the language stays German in this
                // case. In the other case the records stay as they were written and the language
                // changes.
                foreach (var day in Days)
                {
                    (day.StartTime, day.EndTime) = (Rewrite(day.StartTime!), Rewrite(day.EndTime!));
                }
            }
            else
            {
                CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("en-US");
            }

            game.Game.Host.Clock.Advance(TimeSpan.FromDays(1));
            // Both forms must still be understood: a calendar whose times were lost wouldn't go on
            // with day 2.
            Assert.Equal("2", Visit());
        }
        finally
        {
            // The culture belongs to the thread and not to the game, so it would otherwise reach
            // tests that run later.
            CultureInfo.CurrentCulture = language;
        }

        static string Rewrite(string time) => DateTime.Parse(time, CultureInfo.InvariantCulture).ToString(CultureInfo.CurrentCulture);
    }

    /// <summary>However often he presses. Whoever has opened the window waits until the gift has flown to its counter.</summary>
    [Fact]
    public void OneGiftIsTakenOnce()
    {
        var bonus = PopWindowBuilder.Pop(PopName.GameDailyAwardPanel);
        game.Game.Run(.5);
        game.Click(PopName.GameDailyAwardPanel, "BtnGet");
        game.Press(Key.Escape);
        // No time is run between the presses, so the second one comes before the window could
        // finish closing.
        game.Click(PopName.GameDailyAwardPanel, "BtnGet");
        game.Game.Run(1);
        Assert.Equal(50, MUserInfoManager.Instance.GetCoins());
        Assert.Equal("AddGoodsPanel", WindowGame.Shown);
        // The gift is already in the wallet, but whoever waits for the window must wait for the
        // flight as well.
        Assert.False(bonus.IsOver);

        game.Game.RunUntil(() => bonus.IsOver);
        Assert.Equal(50, MUserInfoManager.Instance.GetCoins());
    }

    [Fact]
    public void ADayWithoutAGiftLetsThePlayerGo()
    {
        // No tables are found there, so the day has no gift to take, and the back key must be
        // enough to leave.
        TableManager.Instance.InitLocation("nowhere/");
        var bonus = PopWindowBuilder.Pop(PopName.GameDailyAwardPanel);
        game.Game.Run(.5);
        game.Press(Key.Escape);
        game.Game.Run(1);
        Assert.True(bonus.IsOver);
        Assert.Equal("", WindowGame.Shown);
    }

    /// <summary>The day whose gift the player takes, or "-" when he has it already.</summary>
    private static string Visit()
    {
        int today = BonusCalendar.Open(out bool isCollected);
        // A second visit on one day must bring nothing, a first one everything that the table has
        // for the day.
        Assert.Equal(isCollected ? 0 : BonusCalendar.GetGifts(today).Count, BonusCalendar.Collect(today).Count);
        BonusCalendar.GetToday(out bool isCollectedNow);
        Assert.True(isCollectedNow);
        // Days count from 0 in the calendar and from 1 in the test's texts.
        return isCollected ? "-" : $"{today + 1}";
    }
}
