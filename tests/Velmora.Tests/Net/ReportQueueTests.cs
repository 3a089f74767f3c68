using Ostrel.Preferences;
using Velmora.ClientCore.Account;
using Velmora.Net.Calls;
using Velmora.Net.Reports;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Tests.Net;

/// <summary>What the game reports reaches the server, with a network or later.</summary>
public sealed class ReportQueueTests : IDisposable
{
    private const string StoredReports = "local_bi";
    private const string StoredSession = "session_state";

    private readonly OnlineGame game = new();

    private IEnumerable<CSendEvents> Batches => game.Server.Requests.OfType<CSendEvents>();

    /// <summary>The numbers of the reports in each batch. Those about sessions have none.</summary>
    private IEnumerable<int[]> Numbers => Batches.Select(Read).Where(static batch => batch.Length > 0);

    public void Dispose() => game.Dispose();

    [Fact]
    public void EachReportLeavesAtOnceWhileTheServerIsThere()
    {
        Begin();
        Report(1);
        Report(2);
        Assert.Equal([[1], [2]], Numbers);
        Assert.All(Batches, static batch => Assert.NotEqual(0u, batch.SentAt));
        game.Game.Run(3);
        Assert.False(PreferenceStore.Has(StoredReports));
    }

    /// <summary>The oldest give way when there are too many. What is left arrives once, whatever becomes of the game afterwards.</summary>
    [Theory]
    [InlineData(40, false)]
    [InlineData(40, true)]
    [InlineData(4100, false)]
    public void ReportsWaitForTheServerThroughARestart(int count, bool endsAtOnce)
    {
        Begin();
        SdkContext.Current.Server = new NoGameServer();
        for (int i = 1; i <= count; i++)
        {
            Report(i);
        }

        if (endsAtOnce)
        {
            BIManager.Instance.OnAway(true);
        }
        else
        {
            game.Game.Run(2.1);
        }

        game.Restart();
        Begin();
        game.Game.Run(count / 16 / 60d + .1);
        int[] wanted = [.. Enumerable.Range(1, count).TakeLast(4096)];
        Assert.Equal(wanted.Chunk(16), Numbers);

        game.Restart();
        Begin();
        game.Game.Run(1);
        Assert.Equal(wanted, Numbers.SelectMany(static batch => batch));
        Assert.Empty(game.Game.Host.Errors);
    }

    /// <summary>At a start without the server nothing goes to it in the first moment, when it isn't known yet.</summary>
    [Fact]
    public void ReportsWaitForTheFirstAnswer()
    {
        SdkContext.Current.Server = new FakeLine { Inited = false };
        Report(1);
        game.Game.Run(.2);
        Begin();
        game.Game.Run(.1);
        Assert.Equal([[1]], Numbers);
    }

    [Theory]
    [InlineData("no base")]
    [InlineData("AAAA")]
    public void WhatCannotBeReadIsGivenUp(string stored)
    {
        PreferenceStore.Set(StoredReports, stored);
        PreferenceStore.Set(StoredSession, stored);
        Begin();
        Report(1);
        game.Game.Run(1);
        Assert.Equal([1], Numbers.SelectMany(static batch => batch));
        Assert.False(PreferenceStore.Has(StoredReports));
        Assert.StartsWith("{", PreferenceStore.GetText(StoredSession), StringComparison.Ordinal);
        Assert.Empty(game.Game.Host.Errors);
    }

    /// <summary>The first start closes a session that never was. A player who comes back soon goes on with his.</summary>
    [Theory]
    [InlineData(29, false)]
    [InlineData(31, true)]
    [InlineData(-5, true)]
    public void ASessionEndsWhenThePlayerStaysAwayForHalfAnHour(double minutes, bool isOver)
    {
        var clock = game.Game.Host.Clock;
        Begin();
        ulong start = ReadSession().SessionStartTime;
        Assert.Equal(0u, start);
        ulong first = (ulong)(clock.UtcNow - DateTime.UnixEpoch).TotalMilliseconds;
        game.Game.Run(65);
        game.Server.Requests.Clear();

        clock.Advance(TimeSpan.FromMinutes(minutes));
        game.Restart();
        Begin();
        Assert.Equal(isOver, Batches.Any());
        if (isOver)
        {
            var session = ReadSession();
            Assert.InRange(session.SessionStartTime, first - 50, first);
            Assert.InRange(session.SessionEndTime - session.SessionStartTime, 60_000u, 61_000u);
        }
    }

    /// <summary>As the game does at its start.</summary>
    private void Begin()
    {
        SdkContext.Current.Server = APIManager.Instance;
        _ = BIManager.Instance;
        game.Game.Frame();
    }

    private BiEventCommon.Types.SessionEvent ReadSession() =>
        BiEventCommon.Parser.ParseFrom(Batches.Single().BiEvents.Single().Payload).SessionEvent;

    private static void Report(int number) => BIManager.Instance.SendEvent(new BiEventDecoration { AdEvent = new() { AdPlaceId = (uint)number } });

    private static int[] Read(CSendEvents batch) =>
    [
        .. batch.BiEvents.Where(static report => report.PayloadType == nameof(BiEventDecoration))
            .Select(static report => (int)BiEventDecoration.Parser.ParseFrom(report.Payload).AdEvent.AdPlaceId),
    ];
}
