using Ostrel.Timing;
using Velmora.Events.Activities;
using Velmora.Events.Levels;
using Velmora.Events.WinStreak;
using Velmora.Net.Account;
using Velmora.Net.Calls;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Tests.Events;

public sealed class WinStreakTests : IDisposable
{
    private readonly EventGame _game = new();

    private static WinStreekMgr Streak => WinStreekMgr.Instance;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("100|101|102", "3|2|1", "100 101 100 101 100 102")]
    [InlineData("101|102|100", "1|1|4", "101 102 100 100 100 100")]
    [InlineData("102|100", "2", "102 102")]
    [InlineData("100|100|101", "1|1|2", "100 101 100 101")]
    [InlineData("", "", "")]
    public void RocketsAndBombsTakeTurns(string goods, string counts, string order)
    {
        Offer("1", $$"""{"playerMinLevel": 1, "rewardList": [{"id": 1, "rewardType": "{{goods}}", "rewardCount": "{{counts}}"}]}""");
        _game.Fetch();
        Assert.Equal(order, string.Join(' ', Streak.sortBoosters(1)));

        // What the server leaves out stands in the table.
        Assert.Equal("100 101", string.Join(' ', Streak.sortBoosters(2)));
    }

    /// <summary>Whoever comes back after an event is over starts the next one without the old streak, and hears of the old one only if it is fresh.</summary>
    [Theory]
    [InlineData(3.5, true, "1")]
    [InlineData(4.5, true, null)]
    [InlineData(4.5, false, null)]
    public void AStreakEndsWithItsEvent(double daysAway, bool isStillListed, string? toldOf)
    {
        Offer("1", """{"playerMinLevel": 1}""");
        _game.Fetch();
        Streak.ActiveWinStreek();
        Streak.SetWinStreekLevel(true);

        _game.Pass(TimeSpan.FromDays(daysAway));
        if (!isStillListed)
        {
            _game.Activities.Clear();
        }

        Offer("2", """{"playerMinLevel": 1}""");
        _game.Fetch();
        Assert.Equal((false, 0, true), (Streak.IsWinStreekActived(), Streak.CurrentWinStreekLevel(), Streak.needShowOpenPanel()));
        Assert.Equal(toldOf, Streak.NoShowEndManualEndId);
    }

    /// <summary>What counts is the time of the server, on which others of the household may play, too.</summary>
    [Fact]
    public void AClockThatIsAheadEndsNoStreak()
    {
        Offer("1", """{"playerMinLevel": 1}""");
        AccountManager.Instance.Login(null);
        _game.Fetch();
        Begin();
        _game.Game.Run(2);
        ulong now = APIManager.GetServerTime();
        _game.Server.Answer<CHeartBeat, SHeartBeat>(_ => (ErrorCode.Success, new SHeartBeat { Timestamp = now }));
        _game.Game.Host.Clock.Advance(TimeSpan.FromDays(10));
        _game.Restart();
        _game.Game.Run(5);
        _game.Fetch();
        Assert.Equal((true, 1), (Streak.IsWinStreekActived(), Streak.CurrentWinStreekLevel()));
    }

    /// <summary>Wins count up to three; whatever else the player does with a level ends the streak, also if he ends the game in it.</summary>
    [Fact]
    public void AStreakGrowsToThreeAndFallsToNothing()
    {
        Offer("1", """{"playerMinLevel": 1}""");
        _game.Fetch();
        Streak.ActiveWinStreek();
        foreach (var end in (LevelResult?[])[LevelResult.Lost, LevelResult.Left, null])
        {
            foreach (int wins in (int[])[1, 2, 3, 3, 3])
            {
                EventGame.PlayLevel(LevelResult.Won);
                EventGame.PlayLevel(LevelResult.Restarted);
                Assert.Equal(wins, Streak.CurrentWinStreekLevel());
            }

            EventGame.PlayLevel(end);
            Assert.Equal(0, Streak.CurrentWinStreekLevel());
        }
    }

    [Fact]
    public void ARunningStreakOutlivesTheOneBeforeIt()
    {
        Offer("1", """{"playerMinLevel": 1}""");
        _game.Fetch();
        Begin();
        _game.Pass(TimeSpan.FromDays(3.5));
        Offer("2", """{"playerMinLevel": 1}""");
        _game.Fetch();
        Begin();

        // Now the player hears that the first one is over. It stays in the server's list.
        Streak.NoteEndShown();
        _game.Pass(TimeSpan.Zero);
        _game.Restart();
        Assert.True(Streak.m_EndTime > Clock.UtcNow && Streak.m_EndTime < Clock.UtcNow.AddDays(3));
        _game.Fetch();
        Assert.Equal((true, 1, null), (Streak.IsWinStreekActived(), Streak.CurrentWinStreekLevel(), Streak.NoShowEndManualEndId));

        _game.Pass(TimeSpan.FromDays(3.5));
        Assert.True(Streak.needShowEndPanel());
        Streak.NoteEndShown();
        Assert.False(Streak.needShowEndPanel() || Streak.IsWinStreekActived());
    }

    private static void Begin()
    {
        Streak.m_WinStreekInfo.IsShowOpenPanel = true;
        Streak.ActiveWinStreek();
        Streak.SetWinStreekLevel(true);
    }

    private void Offer(string id, string config) =>
        _game.Activities.Add(EventGame.CreateActivity(EActivityType.OPS_EVENT_TYPE_WIN_STREAK, id, TimeSpan.Zero, TimeSpan.FromDays(3), config));
}
