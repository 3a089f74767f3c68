/*
 * Checks how the win streak and the one-time pass follow the list of activities that a test server
 * gives out. Offer fills that list, a fetch brings it to the managers, and Begin starts whatever
 * they then offer. A fetch within the hour doesn't reach the server, so FetchAnew must be used
 * where a changed list is to be seen at once. The managers are singletons, read anew through
 * Instance after each restart.
 */
using Ostrel.Preferences;
using Velmora.Events.Activities;
using Velmora.Events.MedalPass;
using Velmora.Events.WinStreak;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Tests.Events;

/// <summary>What the server says about its timed activities, and what it can't.</summary>
public sealed class ActivityTests : IDisposable
{
    private readonly EventGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void TheServerIsAskedOnceAnHourAndItsSilenceEndsNothing()
    {
        Offer(EActivityType.OPS_EVENT_TYPE_WIN_STREAK, "1");
        Offer(EActivityType.OPS_EVENT_TYPE_ONE_TIME_PASS, "2");
        _game.Fetch();
        Begin();
        _game.Fetch();
        Assert.Single(_game.Server.Requests.OfType<CGetActivities>());

        // The hour is over, so a new request is due, but the network is gone and the stored list
        // is deleted. What still runs after the restart can therefore rest on neither of them.
        _game.Pass(TimeSpan.FromMinutes(61));
        _game.Server.HasNetwork = false;
        PreferenceStore.Delete("ACTIVITY_JSON_CONFIGS");
        _game.Restart();
        _game.Fetch();
        Assert.True(WinStreekMgr.Instance.IsWinStreekActived() && OneTimePassMgr.Instance.isActiveStart());

        // An answer that is empty counts for more than no answer: now both events end.
        _game.Server.HasNetwork = true;
        _game.Activities.Clear();
        _game.Fetch();
        Assert.False(WinStreekMgr.Instance.IsWinStreekActived() || OneTimePassMgr.Instance.isActiveStart());
    }

    /// <summary>For an hour the list before it serves again.</summary>
    [Fact]
    public void AfterAnEmptyListNoStreakRunsTwice()
    {
        Offer(EActivityType.OPS_EVENT_TYPE_WIN_STREAK, "1");
        _game.Fetch();
        Begin();
        _game.Activities.Clear();
        FetchAnew();
        Assert.Equal((false, true), (WinStreekMgr.Instance.IsWinStreekActived(), WinStreekMgr.Instance.needShowEndPanel()));

        // The server isn't asked here, as the count of 2 shows: one request from the first fetch,
        // one from FetchAnew. The streak has ended already, so neither Begin nor a direct call may
        // start it again.
        _game.Restart();
        _game.Fetch();
        Begin();
        WinStreekMgr.Instance.ActiveWinStreek();
        Assert.Equal((false, 2), (WinStreekMgr.Instance.IsWinStreekActived(), _game.Server.Requests.OfType<CGetActivities>().Count()));
    }

    [Fact]
    public void ADamagedListEndsNothing()
    {
        Offer(EActivityType.OPS_EVENT_TYPE_WIN_STREAK, "1");
        _game.Fetch();
        Begin();
        _game.Pass(TimeSpan.FromMinutes(1));
        PreferenceStore.Set("ACTIVITY_JSON_CONFIGS", "[{");
        _game.Restart();
        _game.Fetch();
        Assert.True(WinStreekMgr.Instance.IsWinStreekActived());
    }

    /// <summary>The player hears once that something is over, if he has the level for it. Of the ids one is a piece of another.</summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(1, false)]
    [InlineData(2, false)]
    public void WhatTheServerEndsEarlyIsToldOnce(int minLevel, bool takesPart)
    {
        // "12" is the end of "112" and comes second, so a search for mere pieces of text among the
        // ids already told would wrongly find it.
        foreach (string id in (string[])["112", "12"])
        {
            _game.Activities.Clear();
            Offer(EActivityType.OPS_EVENT_TYPE_WIN_STREAK, id, minLevel);
            Offer(EActivityType.OPS_EVENT_TYPE_ONE_TIME_PASS, id, minLevel);
            FetchAnew();
            if (takesPart)
            {
                Begin();
            }

            _game.Activities.ForEach(activity => activity.ManualEnd = true);
            for (int time = 0; time < 2; time++)
            {
                FetchAnew();
                // The id is expected after the first fetch only. Both notes are set to null after
                // each look, so the second fetch would show a repeated one. With a minimum level
                // of 2 the player, who is at level 1, hears nothing.
                string? expected = minLevel == 1 && time == 0 ? id : null;
                Assert.Equal((expected, expected), (WinStreekMgr.Instance.NoShowEndManualEndId, OneTimePassMgr.Instance.NotShowEndActivityId));
                (WinStreekMgr.Instance.NoShowEndManualEndId, OneTimePassMgr.Instance.NotShowEndActivityId) = (null, null);
            }

            Begin();
            Assert.False(WinStreekMgr.Instance.IsWinStreekActived() || OneTimePassMgr.Instance.isActiveStart());
        }
    }

    [Theory]
    [InlineData("")]
    [InlineData("no JSON")]
    [InlineData("[]")]
    [InlineData("""{"activityconfig": []}""")]
    [InlineData("""{"activityconfig": [null]}""")]
    [InlineData("""{"activityconfig": [{"playerMinLevel": "one"}]}""")]
    [InlineData("""{"activityconfig": [{"playerMinLevel": 1, "rewardList": [{"id": 1, "rewardType": "100", "rewardCount": "a few"}]}]}""")]
    public void ABrokenActivityStopsNoOther(string config)
    {
        Offer(EActivityType.OPS_EVENT_TYPE_WIN_STREAK, "1");
        _game.Activities[0].Config = config;
        // The damaged streak and a type nobody knows both stand before the good pass, so a reader
        // that gave up at either would never come to it.
        _game.Activities.Add(new Activity { ActivityId = "2", ActivityType = "OPS_EVENT_TYPE_TOMORROW" });
        Offer(EActivityType.OPS_EVENT_TYPE_ONE_TIME_PASS, "3");
        _game.Fetch();

        Assert.Equal((false, true), (WinStreekMgr.Instance.needShowOpenPanel(), OneTimePassMgr.Instance.needShowOpenPanel()));
        Assert.Empty(_game.Game.Host.Errors);
    }

    private static void Begin()
    {
        // The streak counts as announced before it is started, as if its opening window had been
        // seen. Where nothing is offered, nothing happens.
        if (WinStreekMgr.Instance.needShowOpenPanel())
        {
            WinStreekMgr.Instance.m_WinStreekInfo.IsShowOpenPanel = true;
            WinStreekMgr.Instance.ActiveWinStreek();
        }

        if (OneTimePassMgr.Instance.needShowOpenPanel())
        {
            OneTimePassMgr.Instance.Active();
        }
    }

    /// <summary>
    /// The level is written as text, so 1 becomes {"playerMinLevel": "1"}. The activity begins now
    /// and lasts three days.
    /// </summary>
    private void Offer(EActivityType type, string id, int minLevel = 1) =>
        _game.Activities.Add(EventGame.CreateActivity(type, id, TimeSpan.Zero, TimeSpan.FromDays(3), $$"""{"playerMinLevel": "{{minLevel}}"}"""));

    private void FetchAnew()
    {
        // Without the stored time of expiry the next fetch goes to the server, even within the
        // hour.
        PreferenceStore.Delete("ACTIVITY_EXPIRE_TIME");
        _game.Fetch();
    }
}
