using Velmora.AppShell.Windows;
using Velmora.Events.MedalPass;
using Velmora.Events.WinStreak;
using Velmora.Level.Session;

namespace Velmora.Level.Display;

/// <summary>Asks whether the player wants to leave the level.</summary>
public static class QuitQuestion
{
    extension(PopWindowBuilder)
    {
        /// <summary>It says so if the streak or the pass would be lost with the level.</summary>
        public static void showQuitMatch()
        {
            bool wouldLose = OneTimePassMgr.Instance.isActiveStart()
                || (WinStreekMgr.Instance.IsWinStreekActived() && WinStreekMgr.Instance.lastStreakLevel >= 1);
            PopWindowBuilder.Pop(wouldLose ? PopName.GameNewQuitPanel : PopName.GameQuitPanel)
                .When(true, static () => SessionInfo.current.rule.Leave());
        }
    }

    /// <summary>Only asks while there is a level that would be given up.</summary>
    internal static void AskIfPlaying()
    {
        if (SessionInfo.current is { rule.CanBeLeft: true })
        {
            PopWindowBuilder.showQuitMatch();
        }
    }
}
