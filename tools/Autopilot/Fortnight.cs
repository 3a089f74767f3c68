using Ostrel.Hosting;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.Timing;
using Ostrel.UI;
using Ostrel.Windowless;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;
using Velmora.Decoration.Greetings;
using Velmora.Decoration.LiveEvents;
using Velmora.Economy.Lives;
using Velmora.Economy.Wallet;
using Velmora.Events.Activities;
using Velmora.Events.ChestChallenge;
using Velmora.Events.MedalPass;
using Velmora.Events.WinStreak;

namespace Autopilot;

/// <summary>
/// Two weeks with streaks, passes and chests: a player answers every window between his levels, and sleeps at night. How he plays a level is
/// up to whoever sends him there.
/// </summary>
/// <param name="game">Where he plays. Its windows are prepared.</param>
/// <param name="playLevel">Plays his next level to its end.</param>
public sealed class Fortnight(WindowlessGame game, Action playLevel)
{
    private const int Days = 14;

    /// <summary>Seconds after which a window that has not closed counts as stuck.</summary>
    private const float LongestLook = 20;
    private const float TimeBetweenTaps = .35f;

    private UIWindow? last;

    /// <summary>How often each window was open.</summary>
    public SortedDictionary<string, int> Windows { get; } = new(StringComparer.Ordinal);

    /// <summary>Windows from which no button has led on.</summary>
    public int Stuck { get; private set; }

    private static GameTreasureMgr Chests => GameTreasureMgr.Instance;

    private static bool IsInTask => Chests.IsTreasureMode && Chests.IsOpenTreasureTask();

    private static bool HasWonAll => MUserInfoManager.Instance.GetLevel() > StoreManager.Instance.getLastGameConfig()!.levelMax;

    /// <param name="levelsADay">As many as he would like to play; past the last level of the game there may be fewer.</param>
    public void Live(int levelsADay)
    {
        // Whoever wants to play is sent into a level anyway.
        ModuleCaller.ShowGameStartPanel = static () => { };
        var first = Clock.LocalNow.Date;
        for (int day = 0; day < Days; day++)
        {
            game.Host.Clock.Advance(first.AddDays(day).AddHours(9 + day) - Clock.LocalNow);
            game.Run(1.1);
            Announce(first, day);
            Greet();
            for (int level = 0; level < levelsADay && ChooseLevel(); level++)
            {
                MUserInfoManager.Instance.SetGoodsCount(GoodsId.Life, MLife.LifeMaxCount);
                playLevel();
                Watch(WinStreekMgr.Instance.ShowResult());
                OneTimePassMgr.Instance.ActiveOrEnd();
                Greet();
            }
        }
    }

    /// <summary>A pass in each week, and a streak that begins later and ends with it; between them there is nothing.</summary>
    private static void Announce(DateTime first, int day)
    {
        int week = day / 7;
        WinStreekMgr.Instance.SetAcitivityConfigs([Create(EActivityType.OPS_EVENT_TYPE_WIN_STREAK, first.AddDays(week * 7 + 1), 4, week)]);
        OneTimePassMgr.Instance.SetAcitivityConfigs([Create(EActivityType.OPS_EVENT_TYPE_ONE_TIME_PASS, first.AddDays(week * 7), 5, week)]);
    }

    private static ActivityServerConfig Create(EActivityType type, DateTime start, int days, int number)
    {
        ulong begin = (ulong)(start - DateTime.UnixEpoch).TotalMilliseconds;
        return new ActivityServerConfig
        {
            ActivityId = $"{number}",
            ActivityType = $"{type}",
            StartTime = begin,
            EndTime = begin + (ulong)TimeSpan.FromDays(days).TotalMilliseconds,
            Config = """{"activityconfig":[{"playerMinLevel":1,"resetCoinCount":900}]}""",
        };
    }

    /// <summary>The next one of the main road; after the last one, those that the chests ask for.</summary>
    private bool ChooseLevel()
    {
        if (HasWonAll && !IsInTask)
        {
            Watch(EventNotices.ShowTreasure());
        }

        return !HasWonAll || IsInTask;
    }

    /// <summary>What the home screen tells him.</summary>
    private void Greet()
    {
        TessalyPopup.Instance.CheckEvents();
        while (TessalyPopup.Instance.TryGetNext() is { } notice)
        {
            Watch(notice);
        }
    }

    /// <summary>Looks at windows and answers them until none is left.</summary>
    private void Watch(IEnumerator<Wait> notice)
    {
        var steps = GameBase.Instance.StartRoutine(notice);
        float untilTap = TimeBetweenTaps, look = 0;
        while (steps.IsRunning || UIManager.Instance.hasPopupShowTop())
        {
            game.Frame();
            look += Clock.Step;
            untilTap -= Clock.Step;
            if (FindTop() is { } top && !ReferenceEquals(top, last))
            {
                (last, look) = (top, 0);
                Windows[top.WindowName] = Windows.GetValueOrDefault(top.WindowName) + 1;
            }

            if (look > LongestLook)
            {
                Stuck++;
                UIManager.Instance.ClearAllWindows();
                steps.Stop();
                return;
            }

            if (untilTap <= 0)
            {
                untilTap = TimeBetweenTaps;
                Answer();
            }
        }
    }

    [Living]
    private static UIWindow? FindTop() => UiRoot.Instance.mRoot.Children
        .Select(static node => node.TryGet<UIWindow>())
        .Where(static window => window.IsAlive() && window.mIsOpen)
        .MaxBy(static window => window!.Node.Lift);

    /// <summary>Mostly he takes what a window wants of him; now and then he turns away.</summary>
    private static void Answer()
    {
        if (FindTop() is not { } top)
        {
            return;
        }

        if (Dice.Value < .8f && top.Node.GetAll<Button>(withInactive: false).Find(static button => button.IsInteractable && button.Node.Name != "CloseButton").Alive() is { } button)
        {
            button.Click();
        }
        else
        {
            top.OnBack();
        }
    }
}
