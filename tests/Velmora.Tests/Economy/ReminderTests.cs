/*
 * Checks which reminders are planned when the player leaves the game, and that they are gone once
 * he is back. The tests set the lives and a fixed clock, go away through Leave and read the
 * planned notices from the test host, and Return ends the absence. xUnit makes a new instance for
 * each case, so each one starts with a game of its own.
 */
using Ostrel.Preferences;
using Velmora.AppShell.Services;
using Velmora.Economy.Lives;
using Velmora.Economy.Wallet;
using Velmora.Tests.AppShell;
using Velmora.Tests.ClientCore.Storage;
using Velmora.Tests.Events;

namespace Velmora.Tests.Economy;

public sealed class ReminderTests : IDisposable
{
    private readonly WindowGame game = new();

    public ReminderTests() => Saves.Load();

    public void Dispose() => game.Dispose();

    /// <summary>Minutes until each reminder: 1 for a life that is back, 2 for all of them.</summary>
    [Theory]
    [InlineData(14, 5, 0, "")]
    [InlineData(14, 4, 20, "2: 10")]
    [InlineData(20, 0, 10, "1: 20, 2: 140")]
    [InlineData(22, 2, 15, "2: 660")]
    [InlineData(22, 0, 15, "1: 15, 2: 660")]
    [InlineData(3, 0, 10, "2: 360")]
    public void LivesAreToldOfByDay(int hour, int lives, int minutesSinceLost, string reminders)
    {
        // A life takes 30 minutes. At 20:00 with none left and 10 minutes gone, the first is back
        // in 20 and all five in 20 + 4 * 30 = 140. At 22:00 with 2 lives, the last would be back
        // at 23:15, which is put off to 09:00, 660 minutes away. At 03:00 both would come at
        // night, and just the one for all lives remains.
        game.Game.Host.Clock.UtcNow = new DateTime(2026, 5, 4, hour, 0, 0, DateTimeKind.Utc);
        MUserInfoManager.Instance.SetGoodsCount(GoodsId.Life, lives);
        MLifeManager.Instance.ResetCountDown();
        // The countdown runs in seconds, and it must be reset first so that the minutes are taken
        // from a full one.
        MLifeManager.Instance.life.CountDownTime -= minutesSinceLost * 60;
        Leave();
        Assert.Equal(reminders, string.Join(", ", game.Game.Host.Notices.Coming.Where(notice => notice.Key < 3).Select(notice => $"{notice.Key}: {notice.Value.Delay.TotalMinutes}")));
    }

    /// <summary>What would come at night waits for the morning, the texts take turns, and on the return all is cleared.</summary>
    [Fact]
    public void WhoStaysAwayIsRemindedOfTheGame()
    {
        MUserInfoManager.Instance.SetGoodsCount(GoodsId.Life, 5);
        game.Game.Host.Clock.UtcNow = new DateTime(2026, 5, 4, 23, 30, 0, DateTimeKind.Utc);
        var notices = game.Game.Host.Notices.Coming;
        var texts = new List<string>();
        for (int visit = 0; visit < 4; visit++)
        {
            Leave();
            // From 23:30, 34 hours lead to 09:30 two days later. The clock stands still between
            // the visits, so the delays repeat.
            Assert.Equal([34, 82, 178], notices.Values.Select(notice => notice.Delay.TotalHours));
            texts.AddRange(notices.Values.Select(notice => notice.Message));
            Assert.DoesNotContain(texts, text => text.StartsWith('&') || text.Length == 0);
            Return();
            Assert.Empty(notices);
        }

        // Four visits with three notices make 12 texts, so four different texts must come up three
        // times each.
        Assert.Equal([3, 3, 3, 3], texts.GroupBy(text => text).Select(group => group.Count()));

        var reports = new LedgerBI();
        TessalyCommon.Instance.SetInstances(reports);
        Leave();
        notices.Values.First().Clicked!();
        // The click has to come before Return, which clears the notices. It reports one position
        // with the key of the notice as its parameter.
        Assert.Equal([notices.Keys.First()], Assert.Single(reports.Positions).m_Params!);
        Return();

        PreferenceStore.Set(Switches.RemindersKey, 0);
        Leave();
        Assert.Empty(notices);
    }

    private void Leave()
    {
        game.Game.Host.Window.IsMinimised = true;
        game.Game.Game.SetAway(true);
    }

    private void Return()
    {
        game.Game.Host.Window.IsMinimised = false;
        game.Game.Game.SetAway(false);
    }
}
