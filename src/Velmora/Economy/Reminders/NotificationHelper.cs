using Ostrel.Hosting;
using Ostrel.Preferences;
using Ostrel.Scenes;
using Ostrel.Timing;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.AppShell.Texts;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Machine;
using Velmora.ClientCore.Storage;
using Velmora.Economy.Lives;
using Velmora.Economy.Wallet;

namespace Velmora.Economy.Reminders;

/// <summary>Reminds a player who has left the game open: of lives that are back, and after some days of the game itself. Not at night.</summary>
public sealed class NotificationHelper : StageletBehaviour, IAwayNotice
{
    private const string AppName = "Velmora";
    private const string NextTextKey = "index_nofitication_type_";
    private const string FirstLife = "First_Energy";
    private const string FullLives = "Full_Energy";
    private const string AfterDays = "nDay";

    /// <summary>Hours of the player's day.</summary>
    private const int Evening = 23;
    private const int Morning = 9;

    public void OnAway(bool isAway)
    {
        if (!isAway)
        {
            RunningGame.Current.Host.Notices.Clear();
        }
        else if (StorageManager.Instance.Inited && PreferenceStore.GetInt(Switches.RemindersKey, 1) != 0)
        {
            ScheduleLives();
            foreach (var row in TableManager.Instance.GetTable<TableNotification>().Where(static row => row.type == AfterDays && row.activate == 1))
            {
                Schedule(row.id, MoveToMorning(TimeSpan.FromSeconds(row.timeInSecond)), TakeText(row.text));
            }
        }
    }

    /// <summary>Shows a message on the desktop after a while, unless the player has come back by then.</summary>
    public static void Schedule(int id, TimeSpan delay, string message) =>
        RunningGame.Current.Host.Notices.Schedule(id, delay, AppName, message, () => OnAction(id));

    /// <summary>Takes back all reminders, and nothing else that the desktop shows for the game.</summary>
    public static void cancelNotification()
    {
        foreach (var row in TableManager.Instance.GetTable<TableNotification>())
        {
            DeviceHelper.CancelNotification(row.id);
        }
    }

    /// <summary>The player has clicked a message.</summary>
    private static void OnAction(int id) =>
        TessalyCommon.Instance.m_BI.BIListening(new TessalyPosData { m_Pos = TessalyPos.ServerNotifyMessageClicked, m_Params = [id] });

    /// <summary>Minutes and seconds stay, so that not everything comes at nine sharp.</summary>
    private static TimeSpan MoveToMorning(TimeSpan delay)
    {
        int hour = (Clock.LocalNow + delay).Hour;
        return delay + TimeSpan.FromHours(hour >= Evening ? 24 - Evening + Morning : hour < Morning ? Morning - hour : 0);
    }

    private static void ScheduleLives()
    {
        // Both kinds take their next text, whether it is shown or not.
        var full = TryFind(FullLives);
        var first = TryFind(FirstLife);
        int lives = MUserInfoManager.Instance.GetEnergys();
        if (lives >= MLife.LifeMaxCount)
        {
            return;
        }

        int untilFull = MLifeManager.Instance.RemainRecoverSecond + Math.Clamp(MLife.LifeMaxCount - 1 - lives, 0, MLife.LifeMaxCount - 1) * MLife.LifeRecoverTime;
        int untilNext = untilFull % MLife.LifeRecoverTime;
        var now = Clock.LocalNow;
        var end = now.AddSeconds(untilFull);
        bool isNight = end.Hour is >= Evening or < Morning;
        if (first is { } life && lives == 0 && untilNext > 0 && (end.Hour >= Morning || end.Hour == 0 || end.Hour > Morning - untilFull / 3600))
        {
            Schedule(life.Id, TimeSpan.FromSeconds(untilNext), life.Text);
        }

        if (full is { } all)
        {
            var morning = end.Date.AddDays(end.Hour >= Evening ? 1 : 0).AddHours(Morning);
            Schedule(all.Id, isNight ? morning - now : TimeSpan.FromSeconds(untilFull), all.Text);
        }
    }

    private static (int Id, string Text)? TryFind(string type)
    {
        var row = TableManager.Instance.GetTable<TableNotification>().LastOrDefault(row => row.type == type);
        string text = row == null ? "" : TakeText(row.text);
        return row?.activate == 1 ? (row.id, text) : null;
    }

    /// <summary>The texts of a group take turns.</summary>
    private static string TakeText(string group)
    {
        var texts = TableManager.Instance.GetTable<TableNotificationGroup>().Where(row => row.type == group).ToList();
        if (texts.Count == 0)
        {
            return AppName;
        }

        int index = PreferenceStore.GetInt(NextTextKey + group) % texts.Count;
        PreferenceStore.Set(NextTextKey + group, (index + 1) % texts.Count);
        return LocaleConfigManager.Instance.GetLocalizedString(texts[index].text);
    }
}
