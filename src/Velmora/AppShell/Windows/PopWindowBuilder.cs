using Velmora.Events.MedalPass;
using Velmora.Events.WinStreak;

namespace Velmora.AppShell.Windows;

/// <summary>Opens popups.</summary>
public static partial class PopWindowBuilder
{
    public static UIWindow? Pop(PopName pop, params object?[] intentData) =>
        UIManager.Instance.OpenWindow(pop.ToString(), UIWindowType.PopupTip, intentData);

    /// <summary>Asks whether the player wants to leave the level, and says so if the streak or the pass would be lost with it.</summary>
    public static void showQuitMatch()
    {
        bool wouldLose = OneTimePassMgr.Instance.isActiveStart()
            || (WinStreekMgr.Instance.IsWinStreekActived() && WinStreekMgr.Instance.lastStreakLevel >= 1);
        Pop(wouldLose ? PopName.GameNewQuitPanel : PopName.GameQuitPanel);
    }
}
