using Velmora.Events.MedalPass;
using Velmora.Events.WinStreak;
using Velmora.Level.Session;

namespace Velmora.AppShell.Windows;

/// <summary>Opens popups.</summary>
public static partial class PopWindowBuilder
{
    /// <param name="pop">The popup.</param>
    /// <param name="data">What its class wants to know, if anything.</param>
    public static Showing Pop(PopName pop, object? data = null) => UIManager.Instance.OpenWindow(pop.ToString(), UIWindowType.PopupTip, data);

    /// <summary>Asks whether the player wants to leave the level, and says so if the streak or the pass would be lost with it.</summary>
    public static void showQuitMatch()
    {
        bool wouldLose = OneTimePassMgr.Instance.isActiveStart()
            || (WinStreekMgr.Instance.IsWinStreekActived() && WinStreekMgr.Instance.lastStreakLevel >= 1);
        Pop(wouldLose ? PopName.GameNewQuitPanel : PopName.GameQuitPanel).When(true, static () => SessionInfo.current.rule.Leave());
    }
}
