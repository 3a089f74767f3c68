/*
 * Puts the live events into chosen states and opens the window that belongs to each. Open looks up
 * a name, clears the storage, hands out coins, announces the events and only then runs the state's
 * action. The Show methods follow one pattern: activate the event, overwrite its progress, then
 * open the window, as the window has to find the finished numbers. RunAll and BringNews prepare
 * events without clearing the storage or opening a window.
 */
using Ostrel.Routines;
using Ostrel.Timing;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Storage;
using Velmora.Economy.Wallet;
using Velmora.Events.Activities;
using Velmora.Events.ChestChallenge;
using Velmora.Events.Levels;
using Velmora.Events.MedalPass;
using Velmora.Events.WinStreak;
using Velmora.Level.Loading;
using Velmora.Level.Session;

namespace Stage;

/// <summary>Opens the windows of the live events for players who have come differently far.</summary>
internal static class EventStates
{
    /// <summary>So long each of them is seen when they are shown one after the other.</summary>
    private const float TimeToSee = 3;

    /// <summary>
    /// Each name has to be a key of States, or Open throws in the middle of the show. "life" must
    /// not stand here, as it would start the show again from within.
    /// </summary>
    private static readonly string[] Life =
    [
        "streak-begins", "streak-grows", "pass-box", "pass-climbed", "last-chance-both", "streak-lost", "pass-over", "no-more-levels", "chests-opens", "chests-done",
    ];

    private static readonly Dictionary<string, Action> States = new()
    {
        ["life"] = static () => GameBase.Instance.StartRoutine(ShowLife()),
        ["streak-begins"] = static () => PopWindowBuilder.Pop(PopName.GameWinStreekOpenPanel),
        ["streak-none"] = static () => ShowStreak(0, 0, isAfterLevel: false),
        ["streak-two"] = static () => ShowStreak(2, 2, isAfterLevel: false),
        ["streak-grows"] = static () => ShowStreak(1, 2, isAfterLevel: true),
        ["streak-lost"] = static () => ShowStreak(3, 0, isAfterLevel: true),
        ["streak-over"] = static () => PopWindowBuilder.Pop(PopName.GameWinStreekClosePanel),
        ["pass-begins"] = static () => ShowPass(0, 0),
        ["pass-half"] = static () => ShowPass(62, 2),
        ["pass-box"] = static () => ShowPass(92, 2),
        ["pass-climbed"] = static () => ShowPass(210, 5),
        ["pass-over"] = static () =>
        {
            var pass = OneTimePassMgr.Instance;
            (pass.m_OneTimePassInfo.RewardTotalCount, pass.NotShowEndActivityId) = (92, pass.m_OneTimePassInfo.currentActivityId);
            PopWindowBuilder.Pop(PopName.GameOnePassClosePanel);
        },
        ["chests-new"] = static () => ShowChests(0, 0),
        ["chests-seven"] = static () => ShowChests(7, 1),
        ["chests-opens"] = static () => ShowChests(10, 1),
        ["chests-last"] = static () => ShowChests(15, 2),
        ["chests-done"] = static () =>
        {
            // Started before it is finished, and shown last, so that the panel opens on a task
            // that has run and ended.
            GameTreasureMgr.Instance.startTreasureTask();
            GameTreasureMgr.Instance.finishTreasureTask();
            GameTreasureMgr.Instance.showTreasurePanel();
        },
        ["last-chance-streak"] = static () => ShowLastChance(2, hasPass: false, attempt: 1),
        ["last-chance-pass"] = static () => ShowLastChance(0, hasPass: true, attempt: 1),
        ["last-chance-both"] = static () => ShowLastChance(3, hasPass: true, attempt: 2),
        ["level-begins"] = static () =>
        {
            // The streak is raised only after this call, which activates the event first; the
            // level starts last, so that it begins with everything in place.
            RunAll();
            WinStreekMgr.Instance.m_WinStreekInfo.WinStreekLevel = WinStreekMgr.HighestLevel;
            MUserInfoManager.Instance.SetLevel(31);
            LevelsManager.Instance.StartLevel(31);
        },
        ["no-more-levels"] = static () => PopWindowBuilder.Pop(PopName.GameTobecontinuePanel),
        ["gifts-one"] = static () => PopWindowBuilder.Pop(PopName.GameChestRewardPanel, "1,60"),
        ["gifts-many"] = static () => PopWindowBuilder.Pop(PopName.GameChestRewardPanel, "1,250|101,2|102,1|4,5400|200,1|201,1|203,2"),
    };

    /// <summary>
    /// Includes "life", which is no single state but plays the others listed in Life.
    /// </summary>
    public static IEnumerable<string> Names => States.Keys;

    public static void Open(string name)
    {
        if (!States.TryGetValue(name, out var open))
        {
            // Thrown before anything is cleared, so a mistyped name leaves the storage as it was.
            throw new FileNotFoundException($"The events have no state '{name}'. There are {string.Join(", ", Names)}.");
        }

        // Has to come before the coins and the announcement, or it would wipe what they store. It
        // also keeps one state from carrying over into the next.
        StorageManager.Instance.Clear();
        MUserInfoManager.Instance.SetGoodsCount(GoodsId.Coin, 1250);
        Announce();
        open();
    }

    /// <summary>What a player meets in the course of a few weeks.</summary>
    private static IEnumerator<Wait> ShowLife()
    {
        foreach (string name in Life)
        {
            // Goes through the whole of Open, so each step begins with cleared storage. Ten names
            // at 3 seconds each take about half a minute.
            Open(name);
            yield return Wait.Seconds(TimeToSee);
            UIManager.Instance.ClearAllWindows();
        }
    }

    /// <summary>All events run, and the player takes part in each.</summary>
    public static void RunAll()
    {
        // Open may already have announced the events, but RunAll can also be called by itself, and
        // nothing can be activated without a configuration.
        Announce();
        WinStreekMgr.Instance.m_WinStreekInfo.IsShowOpenPanel = true;
        WinStreekMgr.Instance.ActiveWinStreek();
        OneTimePassMgr.Instance.Active();
        GameTreasureMgr.Instance.startTreasureTask();
        GameTreasureMgr.Instance.SetTreasureLevel(7);
        // With the level set to 7, the first chest counts as already collected, the same standing
        // as in "chests-seven".
        GameTreasureMgr.Instance.m_TreasureInfo.SetCollected(1, true);
    }

    /// <summary>A streak can begin, and the last win has brought medals.</summary>
    public static void BringNews()
    {
        Announce();
        OneTimePassMgr.Instance.Active();
        // Set before OnEnd, so that the medals of the win come on top of these 14.
        OneTimePassMgr.Instance.m_OneTimePassInfo.RewardTotalCount = 14;
        // Reports the next level as won, without it being played; this is what makes the medals
        // new.
        OneTimePassMgr.Instance.OnEnd(PlayedLevel.GetNext(), LevelResult.Won);
    }

    private static void Announce()
    {
        // The hours left are uneven on purpose of display: 62.2 hours are 2 days, 14 hours and 12
        // minutes, while the pass has 20 hours and 24 minutes.
        WinStreekMgr.Instance.SetAcitivityConfigs([Create(EActivityType.OPS_EVENT_TYPE_WIN_STREAK, 62.2)]);
        OneTimePassMgr.Instance.SetAcitivityConfigs([Create(EActivityType.OPS_EVENT_TYPE_ONE_TIME_PASS, 20.4)]);
    }

    /// <summary>
    /// Builds what a server would send for an event that is under way: it began a day ago and ends
    /// after the given hours.
    /// </summary>
    private static ActivityServerConfig Create(EActivityType type, double hoursLeft)
    {
        // The time since the Unix epoch; start and end are derived from this one value and handed
        // over in milliseconds.
        var now = Clock.UtcNow - DateTime.UnixEpoch;
        return new ActivityServerConfig
        {
            ActivityId = "stage",
            ActivityType = $"{type}",
            StartTime = (ulong)(now - TimeSpan.FromDays(1)).TotalMilliseconds,
            EndTime = (ulong)(now + TimeSpan.FromHours(hoursLeft)).TotalMilliseconds,
            Config = """{"activityconfig":[{"playerMinLevel":1,"resetCoinCount":900}]}""",
        };
    }

    /// <summary>
    /// The two numbers tell the window what has changed: 1 and 2 is a streak that grew, 3 and 0 one
    /// that was lost, 2 and 2 one that stands still.
    /// </summary>
    private static void ShowStreak(int before, int now, bool isAfterLevel)
    {
        var streak = WinStreekMgr.Instance;
        streak.ActiveWinStreek();
        streak.lastStreakLevel = before;
        streak.m_WinStreekInfo.WinStreekLevel = now;
        PopWindowBuilder.Pop(PopName.GameWinStreekLevePanel, isAfterLevel);
    }

    /// <summary>The medals above those of the last taken box are new.</summary>
    private static void ShowPass(int medals, int taken)
    {
        var pass = OneTimePassMgr.Instance;
        pass.Active();
        pass.m_OneTimePassInfo.RewardTotalCount = medals;
        // Steps count from 1, so 2 taken boxes mean steps 1 and 2, and 0 takes none. The medals
        // are set before, so the rewards are sent on a pass that already has them.
        for (int step = 1; step <= taken; step++)
        {
            pass.SendReward(step);
        }

        PopWindowBuilder.Pop(PopName.GameOnePassPanel);
    }

    /// <summary>
    /// The streak is activated even where only the pass is wanted; it then stands at 0.
    /// </summary>
    private static void ShowLastChance(int streak, bool hasPass, int attempt)
    {
        WinStreekMgr.Instance.ActiveWinStreek();
        WinStreekMgr.Instance.m_WinStreekInfo.WinStreekLevel = streak;
        if (hasPass)
        {
            OneTimePassMgr.Instance.Active();
        }

        // Loads the design without starting the level, since the session below is built from
        // currLevelDesign.
        LevelsManager.Instance.loadLevel(1);
        SessionInfo.current = new SessionInfo(LevelsManager.Instance.currLevelDesign!);
        // Each Begin counts as one try at the level, so attempt 2 reports it twice. The session
        // has to exist by then, as it supplies the played level.
        for (int i = 0; i < attempt; i++)
        {
            LevelNews.Instance.Begin(SessionInfo.current.played);
        }

        // The pass decides on the window: "last-chance-both" has a streak of 3 as well, yet opens
        // the window of the pass.
        PopWindowBuilder.Pop(hasPass ? PopName.GameOnePassRecommentPanel : PopName.GameWinStreekRecommentPanel, attempt);
    }

    private static void ShowChests(int wins, int opened)
    {
        var task = GameTreasureMgr.Instance;
        task.startTreasureTask();
        task.SetTreasureLevel(wins);
        // Chests count from 1: ShowChests(15, 2) marks 1 and 2 as collected and leaves any later
        // one that 15 wins have earned to be opened.
        for (int chest = 1; chest <= opened; chest++)
        {
            task.m_TreasureInfo.SetCollected(chest, true);
        }

        task.showTreasurePanel();
    }
}
