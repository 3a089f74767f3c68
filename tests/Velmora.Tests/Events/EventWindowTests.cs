/*
 * Drives the windows of the chests, the win streak and the medal pass on a windowless host, and
 * compares the name of the window shown with the one expected. A test offers an event, fetches it
 * and starts it, then opens windows and lets game time run, because windows and routines only move
 * on while the game runs. Ends are brought about by letting a short event run out. The managers
 * are shared singletons, so what one step changes is there for the next.
 */
using Ostrel.Hosting;
using Ostrel.UI;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Windows;
using Velmora.Decoration.Greetings;
using Velmora.Decoration.LiveEvents;
using Velmora.Economy.Wallet;
using Velmora.Events.Activities;
using Velmora.Events.ChestChallenge;
using Velmora.Events.Levels;
using Velmora.Events.MedalPass;
using Velmora.Events.WinStreak;
using Velmora.Tests.AppShell;

namespace Velmora.Tests.Events;

/// <summary>The windows of the events, as a player meets them.</summary>
public sealed class EventWindowTests : IDisposable
{
    private readonly EventGame _game = new();

    private static GameTreasureMgr Chests => GameTreasureMgr.Instance;

    private static OneTimePassMgr Pass => OneTimePassMgr.Instance;

    private static WinStreekMgr Streak => WinStreekMgr.Instance;

    public void Dispose() => _game.Dispose();

    /// <summary>Chests open at 5, 10 and 15 wins, each once, however impatient the player is and however often he looks.</summary>
    [Theory]
    [InlineData(4, "", "")]
    [InlineData(5, "", "1")]
    [InlineData(5, "1", "")]
    [InlineData(7, "", "1")]
    [InlineData(10, "1", "2")]
    [InlineData(12, "", "1 2")]
    [InlineData(15, "1 2", "3")]
    public void EachChestOpensOnce(int wins, string before, string opened)
    {
        foreach (bool isPatient in (bool[])[true, false])
        {
            // Both kinds of player use the same game. A finished and newly started task keeps the
            // first one's chests from counting for the second.
            Chests.finishTreasureTask();
            Chests.startTreasureTask();
            Chests.SetTreasureLevel(wins);
            foreach (string chest in before.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            {
                // The digit becomes a number by its distance from '0', so "2" marks chest 2 as
                // collected.
                Chests.m_TreasureInfo.SetCollected(chest[0] - '0', true);
            }

            // Taken after the new task has begun, so that only what the windows themselves pay and
            // finish is counted.
            int gifts = 0, coins = EventGame.Wallet.GetCoins(), tasks = Chests.m_TreasureInfo.treasureTaskCount;
            // The second look must add nothing: with 12 wins and no chest collected, the first two
            // chests give two gifts in all, not four.
            for (int look = 0; look < 2; look++)
            {
                Chests.showTreasurePanel();
                // Ends as soon as no window is left. The limit of 12 steps keeps a window that
                // never closes from holding up the test.
                for (int i = 0; i < 12 && WindowGame.Shown != ""; i++)
                {
                    _game.Game.Run(isPatient ? 2.3 : .3);
                    bool isGift = WindowGame.Shown.EndsWith(nameof(PopName.GameChestRewardPanel), StringComparison.Ordinal);
                    gifts += isGift ? 1 : 0;
                    // A gift is closed in the same step that counts it, or the next step would
                    // count it again. The impatient player presses Escape each time, the patient
                    // one otherwise only from the seventh step on.
                    if (isGift || !isPatient || i > 5)
                    {
                        _game.Game.Host.Window.Press(Key.Escape);
                        _game.Game.Run(.3);
                    }
                }
            }

            int expected = opened.Split(' ', StringSplitOptions.RemoveEmptyEntries).Length;
            Assert.Equal(expected, gifts);
            Assert.Equal(expected > 0, EventGame.Wallet.GetCoins() > coins);
            // Only the fifteenth win completes the task, and it is counted once although the
            // player looks twice.
            Assert.Equal(wins == 15 ? 1 : 0, Chests.m_TreasureInfo.treasureTaskCount - tasks);
        }

        Assert.Empty(_game.Game.Host.Errors);
    }

    /// <summary>The window stays and says so. The player is told more when he comes home next, and what he has earned is his.</summary>
    [Theory]
    [InlineData(EActivityType.OPS_EVENT_TYPE_WIN_STREAK, PopName.GameWinStreekLevePanel, PopName.GameWinStreekClosePanel, false)]
    [InlineData(EActivityType.OPS_EVENT_TYPE_WIN_STREAK, PopName.GameWinStreekLevePanel, PopName.GameWinStreekClosePanel, true)]
    [InlineData(EActivityType.OPS_EVENT_TYPE_ONE_TIME_PASS, PopName.GameOnePassPanel, PopName.GameOnePassClosePanel, false)]
    [InlineData(EActivityType.OPS_EVENT_TYPE_ONE_TIME_PASS, PopName.GameOnePassPanel, PopName.GameOnePassClosePanel, true)]
    public void AnEventEndsWhileItsWindowIsOpen(EActivityType type, PopName window, PopName end, bool homeNoticesFirst)
    {
        _game.Activities.Add(EventGame.CreateActivity(type, "1", TimeSpan.Zero, TimeSpan.FromMinutes(1), """{"playerMinLevel": 1}"""));
        _game.Fetch();
        // Only one kind of event is on offer, so either this block or the call for the pass after
        // it has nothing to start.
        if (Streak.needShowOpenPanel())
        {
            Streak.m_WinStreekInfo.IsShowOpenPanel = true;
            Streak.ActiveWinStreek();
        }

        Pass.ActiveOrEnd();
        PopWindowBuilder.Pop(window, window == PopName.GameWinStreekLevePanel ? false : null);
        _game.Game.Run(1);
        // Two wins at the first attempt bring 10 medals each. The 20 together are just enough for
        // the first box of the pass, which is paid at the end.
        EventGame.PlayLevel(LevelResult.Won);
        EventGame.PlayLevel(LevelResult.Won);
        Assert.Equal($"{window}", WindowGame.Shown);

        // The managers are asked to end their events before the minute is over. What follows must
        // be the same with and without that.
        if (homeNoticesFirst)
        {
            Streak.DeActiveWinStreek();
            Pass.DisActive();
        }

        // The minute goes by in one leap, and the short run after it gives the open window time to
        // change its label.
        _game.Pass(TimeSpan.FromMinutes(1));
        Assert.Equal(($"{window}", "Finished"), (WindowGame.Shown, UiRoot.Instance.mRoot.Get<Label>($"{window}/Time/TimeText").Text));
        UIManager.Instance.Back();
        _game.Game.Run(.5);
        Assert.Equal("", WindowGame.Shown);
        // Closing the window alone puts no notice in the queue. CheckEvents does, as on the way
        // home.
        Assert.Null(TessalyPopup.Instance.TryGetNext());
        TessalyPopup.Instance.CheckEvents();
        GameBase.Instance.StartRoutine(TessalyPopup.Instance.TryGetNext()!);
        _game.Game.Run(.5);
        Assert.Equal($"{end}", WindowGame.Shown);
        UiRoot.Instance.mRoot.Find($"{end}/Button").Get<Button>().Click();
        _game.Game.Run(1);
        // The pass still owes the box for 20 medals, so its gift window follows. The streak has
        // nothing more to show.
        Assert.Equal(end == PopName.GameOnePassClosePanel ? nameof(PopName.GameChestRewardPanel) : "", WindowGame.Shown);
        Assert.Null(TessalyPopup.Instance.TryGetNext());
        Assert.False(Streak.IsWinStreekActived() || Pass.isActiveStart());
        Assert.Equal(0, EventGame.Wallet.GetGoodsCount(GoodsId.Medal));
        Assert.Empty(_game.Game.Host.Errors);
    }

    /// <summary>He is asked once he can see the ladder again, and the question goes with it. What he hasn't bought costs nothing.</summary>
    [Fact]
    public void AClimbedLadderBeginsAnewOnlyWhileThePassRuns()
    {
        _game.Activities.Add(EventGame.CreateActivity(
            EActivityType.OPS_EVENT_TYPE_ONE_TIME_PASS, "1", TimeSpan.Zero, TimeSpan.FromMinutes(1), """{"playerMinLevel": 1, "resetCoinCount": 900}"""));
        _game.Fetch();
        Pass.ActiveOrEnd();
        // 200 medals fill the ladder. The button stays hidden on the first visit, while the boxes
        // are still to be given, and can be used on the second.
        Pass.m_OneTimePassInfo.RewardTotalCount = 200;
        Assert.False(Open().Node.IsActive);
        UIManager.Instance.Back();
        _game.Game.Run(.5);
        Assert.EndsWith(nameof(PopName.GameChestRewardPanel), WindowGame.Shown);
        UIManager.Instance.Back();
        _game.Game.Run(.5);

        var button = Open();
        button.Click();
        _game.Game.Run(.5);
        Assert.EndsWith(nameof(PopName.CommonDialogPanel), WindowGame.Shown);
        // He now has more than the 900 coins a new ladder costs, so it is the end of the pass that
        // refuses him, not the price.
        EventGame.Wallet.SetGoodsCount(GoodsId.Coin, 1000);
        _game.Pass(TimeSpan.FromMinutes(1));
        Assert.Equal((nameof(PopName.GameOnePassPanel), false), (WindowGame.Shown, button.Node.IsActive));
        Assert.Null(Pass.TryRestart());
        Assert.Equal(1000, EventGame.Wallet.GetCoins());
        Assert.Empty(_game.Game.Host.Errors);

        // Opens the window of the pass and hands back its button. The caller can keep it and see
        // later whether it is still active.
        Button Open()
        {
            PopWindowBuilder.Pop(PopName.GameOnePassPanel);
            _game.Game.Run(.5);
            return UiRoot.Instance.mRoot.Get<Button>($"{PopName.GameOnePassPanel}/Button");
        }
    }

    [Fact]
    public void AStreakEndsWhileItIsAnnounced()
    {
        _game.Activities.Add(EventGame.CreateActivity(EActivityType.OPS_EVENT_TYPE_WIN_STREAK, "1", TimeSpan.Zero, TimeSpan.FromMinutes(1), """{"playerMinLevel": 1}"""));
        _game.Fetch();
        GameBase.Instance.StartRoutine(EventNotices.DoShowWinStreakOpen());
        _game.Pass(TimeSpan.FromMinutes(1));
        // The announcement is still open when the streak ends. Once it is closed, its routine goes
        // on and must not lead to another window.
        Streak.DeActiveWinStreek();
        UIManager.Instance.Back();
        _game.Game.Run(.5);
        Assert.Equal("", WindowGame.Shown);
    }

    /// <summary>He hears it at home, unless it is long ago.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(60)]
    public void AStreakEndsInTheMiddleOfALevel(int hours)
    {
        _game.Activities.Add(EventGame.CreateActivity(EActivityType.OPS_EVENT_TYPE_WIN_STREAK, "1", TimeSpan.Zero, TimeSpan.FromMinutes(30), """{"playerMinLevel": 1}"""));
        _game.Fetch();
        Streak.m_WinStreekInfo.IsShowOpenPanel = true;
        Streak.ActiveWinStreek();
        // Null leaves the level unfinished, so the same level can be won after the streak has run
        // out.
        var level = EventGame.PlayLevel(null);
        _game.Pass(TimeSpan.FromHours(hours));
        LevelNews.Instance.End(level, LevelResult.Won);
        GameBase.Instance.StartRoutine(Streak.ShowResult());
        _game.Game.Run(1);
        Assert.Equal((false, ""), (Streak.IsWinStreekActived(), WindowGame.Shown));
        TessalyPopup.Instance.CheckEvents();
        // A notice waits after 1 hour and none after 60. The 24 only tells these two cases apart.
        Assert.Equal(hours < 24, TessalyPopup.Instance.TryGetNext() != null);
    }

    /// <summary>One event that can't be understood keeps nobody from the other.</summary>
    [Theory]
    [InlineData("""{"activityconfig":[]}""")]
    [InlineData("""{"activityconfig":[{"playerMinLevel":"soon"}]}""")]
    [InlineData("{}")]
    [InlineData("")]
    public void ABadConfigurationStartsNothing(string config)
    {
        foreach (var type in (EActivityType[])[EActivityType.OPS_EVENT_TYPE_WIN_STREAK, EActivityType.OPS_EVENT_TYPE_ONE_TIME_PASS])
        {
            var activity = EventGame.CreateActivity(type, "1", TimeSpan.Zero, TimeSpan.FromDays(1), """{"playerMinLevel": 1}""");
            // Only the streak gets the bad text. It comes first in the list, and the pass behind
            // it must start all the same.
            activity.Config = type == EActivityType.OPS_EVENT_TYPE_WIN_STREAK ? config : activity.Config;
            _game.Activities.Add(activity);
        }

        _game.Fetch();
        Pass.ActiveOrEnd();
        Assert.Equal((false, true), (Streak.needShowOpenPanel(), Pass.isActiveStart()));
    }
}
